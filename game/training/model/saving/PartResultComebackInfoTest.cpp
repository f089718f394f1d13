/*
 * Checks the saved part result against fixed bytes and through a round trip. Failed loads must
 * give the default struct, and failed loads and saves alike must log an error and leave the file
 * untouched.
 */
#include "engine/base/Root.h"
#include "engine/storage/Crypto.h"
#include "engine/storage/Encodings.h"
#include "engine/storage/Files.h"
#include "game/core/start/ServerListEnv.h"
#include "game/data/player/testing/PlayerFixture.h"
#include "game/training/model/saving/PartResultComebackInfo.h"

namespace velumen::Ikusei {
namespace {

class PartResultFile : public PlayerFixture {
 protected:
  // Key and IV come from this service, so the settings have to be read before a test runs.
  PartResultFile() { Service<ServerListEnv>().Read(ReadFileNow(FromRoot("app/settings.json")).value()); }

  PartResultComebackInfo info{1200, 30, 5, true, 400, 0, {{{RewardType{2}, 17, 3, 0}}}};
};

TEST_F(PartResultFile, IsWrittenAsItAlwaysWasAndComesBack) {
  EXPECT_EQ(LoadPartResultComebackData().itemInfoList, std::vector<RewardInfo>());
  SavePartResultComebackData(info);
  // Made with iconv and the openssl command.
  EXPECT_EQ(ToHex(Sha256(FileText("/partresult"))),
            "9ef03edca14287a69dba502306bd0cf098d693ad72966e0cd6efdcaecf46b384");
  EXPECT_EQ(LoadPartResultComebackData(), info);

  info.itemInfoList.reset();
  SavePartResultComebackData(info);
  EXPECT_EQ(LoadPartResultComebackData(), info);
}

TEST_F(PartResultFile, FailuresAreLoggedAndLeaveTheFile) {
  SavePartResultComebackData(info);
  const std::string good = FileText("/partresult");
  // Nothing at all, one byte missing at the front, one 16-byte AES block missing at the front, and
  // the first two blocks alone.
  for (const std::string& bad : {std::string(), good.substr(1), good.substr(16), good.substr(0, 32)}) {
    SetFile("/partresult", bad);
    EXPECT_EQ(LoadPartResultComebackData(), PartResultComebackInfo());
    EXPECT_NE(TakeErrors(), "");
    EXPECT_EQ(FileText("/partresult"), bad);
  }

  SetFile("/partresult", good);
  Service<ServerListEnv>().part_result_key = "no key";
  SavePartResultComebackData({});
  EXPECT_NE(TakeErrors(), "");
  EXPECT_EQ(FileText("/partresult"), good);
}

}  // namespace
}  // namespace velumen::Ikusei
