/*
 * Checks the whole Authorization header against a known result, for two spellings of one address
 * that must give the same signature.
 */
#include <gtest/gtest.h>

#include "engine/network/Signature.h"

namespace velumen {
namespace {

// The signature is the one that `curl --aws-sigv4` gives for this request.
TEST(SignatureTest, AgreesWithCurlHoweverTheAddressIsWritten) {
  // The second spelling writes "b" as "%62", swaps the fields, leaves the slash in the query bare
  // and adds a fragment, which is not signed.
  for (const char* address : {"http://127.0.0.1:47311/HTML/a%20b.html?a=1&b=x%2Fy",
                              "http://127.0.0.1:47311/HTML/a%20%62.html?b=x/y&a=1#top"}) {
    EXPECT_THAT(SignStorageRequest(address, {"KEY", "hush", "TOKEN"}, "ap-northeast-1",
                                   DateTime(2026, 12, 26, 18, 43, 57)),
                testing::Contains(testing::Pair(
                    "Authorization",
                    "AWS4-HMAC-SHA256 Credential=KEY/20261226/ap-northeast-1/s3/aws4_request, "
                    "SignedHeaders=host;x-amz-content-sha256;x-amz-date;x-amz-security-token, "
                    "Signature=6b6514c5051860b9b88ac27addef21144f72d32d240542342692cf4ef1235eac")));
  }
}

}  // namespace
}  // namespace velumen
