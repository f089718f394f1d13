/*
 * Drives the HTTP service against an httplib server inside the test process, whose handlers run on
 * threads of their own. A test sends a request, plays frames until the answer is delivered, and
 * compares status, body, headers or error. Handlers that hang wait on one shared future, which the
 * fixture fulfils when a test is over. The last two tests use a server with a self-signed
 * certificate and the filter on addresses for the browser.
 */
#include <httplib.h>

#include <future>

#include "engine/device/Device.h"
#include "engine/network/Http.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/testing/EngineFixture.h"
#include "engine/testing/Listening.h"

namespace velumen {
namespace {

using httplib::Request;
using httplib::Response;

class HttpTest : public EngineFixture {
 protected:
  HttpTest() {
    // The part in parentheses comes back as the body: "/file/7" is answered with "7".
    server.Get("/file/(.*)", [](const Request& in, Response& out) { out.body = in.matches[1]; });
    server.Get("/silent", [this](const Request&, Response&) { test_is_over.wait(); });
    server.Get("/detour", [](const Request&, Response& out) { out.set_redirect("http://plain.example/"); });
    // Announces 10 bytes, sends 5 and then gives up, so the connection ends before the promised
    // length is reached.
    server.Get("/half", [](const Request&, Response& out) {
      out.set_content_provider(10, "text/plain", [](std::size_t, std::size_t, httplib::DataSink& sink) {
        sink.write("12345", 5);
        return false;
      });
    });
    // Sends the same 5 of 10 bytes but keeps the connection open, so the client sees silence
    // instead of an end.
    server.Get("/stall", [this](const Request&, Response& out) {
      out.set_content_provider(10, "text/plain", [this](std::size_t, std::size_t, httplib::DataSink& sink) {
        sink.write("12345", 5);
        test_is_over.wait();
        return false;
      });
    });
    // The body is the path of a file that is read when the request arrives, so the reply shows
    // whether earlier writes were on disk by then. Both "on disk" and "no file" have the 7
    // characters that are kept. X-Seen ends in a bare comma if no content type was sent.
    server.Post("/echo", [](const Request& in, Response& out) {
      out.status = 400;
      out.set_header("X-Seen", in.get_header_value("x-did") + "," + in.get_header_value("Content-Type"));
      out.body = ReadFileNow(in.body).value_or("no file").substr(0, 7);
    });
    listening.emplace(server);
  }
  // Runs before the members are destroyed, which releases the handlers that still wait. Then
  // `listening` goes before `server`, in reverse order of declaration.
  ~HttpTest() override { end_of_test.set_value(); }

  // `Listening::At` gives what follows the scheme, so the certificate test can put "https" in
  // front instead.
  std::string At(const std::string& path) const { return "http" + listening->At(path); }

  // Plays frames until the answer is there. The callback must never run inside `Send`, which is
  // checked before the first frame. If no answer comes, `value()` throws and ends the test.
  HttpAnswer Fetch(HttpRequest request) {
    std::optional<HttpAnswer> answer;
    Service<Http>().Send(std::move(request), {this, [&](HttpAnswer it) { answer = std::move(it); }});
    if (server_is_silent) Service<Http>().StopWaiting();
    EXPECT_FALSE(answer) << "inside the call";
    EXPECT_TRUE(PlayUntil([&] { return answer.has_value(); }));
    return answer.value();
  }

  bool server_is_silent = false;
  std::promise<void> end_of_test;
  std::shared_future<void> test_is_over = end_of_test.get_future();
  httplib::Server server;
  std::optional<Listening> listening;
};

TEST_F(HttpTest, APostLeavesAfterTheWritesBeforeItAndARefusalIsReadWhole) {
  // These 20 MiB keep the writing busy, so that the small file after them is probably not written
  // yet when the post is handed over.
  Service<Files>().Write(DataPath("ballast"), Bytes(20 << 20, 'x'));
  Service<Files>().Write(DataPath("id"), "on disk");
  const HttpAnswer answer = Fetch({.url = At("/echo"), .body = DataPath("id"), .headers = {{"x-did", "d1"}}});
  EXPECT_TRUE(answer.IsHttpError());
  EXPECT_EQ(answer.status, 400);
  EXPECT_EQ(answer.body, "on disk");
  // The server wrote "X-Seen"; asking in lower case also checks that the case of letters does not
  // matter.
  EXPECT_EQ(answer.Header("x-seen"), "d1,");
}

TEST_F(HttpTest, ManyAtOnceEachGetTheirOwn) {
  // 40 is more than the 16 fetches that run at once, so some must wait for their turn. The vector
  // has its full size from the start, because the callbacks keep references to its elements.
  std::vector<std::string> bodies(40);
  std::vector<HttpTransfer> transfers;
  for (std::string& body : bodies) {
    transfers.push_back(Service<Http>().Send({.url = At("/file/" + std::to_string(transfers.size()))},
                                             {this, [&body](HttpAnswer answer) { body = answer.body; }}));
  }
  Play(0.1);
  for (std::size_t i = 0; i < bodies.size(); ++i) EXPECT_EQ(bodies[i], std::to_string(i));
  EXPECT_EQ(transfers[1].Progress(), 1);
}

TEST_F(HttpTest, SaysWhyNoAnswerCame) {
  using enum NetworkError;
  const std::pair<HttpRequest, NetworkError> cases[] = {
      {{.url = "http://127.0.0.1:1/"}, Unreachable},
      {{.url = At("/half")}, BrokenOff},
      {{.url = At("/file/12345"), .size_limit = 4}, TooLong},
      {{.url = At("/detour")}, NotAllowed},
      {{.url = At("/file/1"), .headers = {{"x-uid", "1\r\nx-did: 2"}}}, NotAllowed},
      {{.url = "http://plain.example/"}, NotAllowed},
      {{.url = "http://127.0.0.1.plain.example/"}, NotAllowed},
      {{.url = "http://localhost@plain.example/"}, NotAllowed},
      {{.url = "file:///etc/passwd"}, NotAllowed},
      {{.url = "game/home"}, NotAllowed},
  };
  for (const auto& [request, error] : cases) EXPECT_EQ(Fetch(request).error, error) << request.url;
}

TEST_F(HttpTest, TimeLimitsRunOnTheTestClock) {
  server_is_silent = true;
  EXPECT_EQ(Fetch({.url = At("/silent"), .time_limit = 5}).error, NetworkError::TimedOut);
  // The limit of 5 seconds is measured in engine time, so the test need not last that long.
  EXPECT_NEAR(engine.time.real, 5, 0.1);
}

TEST_F(HttpTest, ADownloadThatFallsSilentEnds) {
  std::optional<HttpAnswer> answer;
  const HttpTransfer transfer =
      Service<Http>().Send({.url = At("/stall")}, {this, [&](HttpAnswer it) { answer = std::move(it); }});
  while (transfer.Progress() < 0.5f) engine.Frame(0);
  Service<Http>().StopWaiting();
  // 29 seconds stay below the default `silence_limit` of 30; the 2 that follow make 31 and pass
  // it.
  Play(29);
  EXPECT_FALSE(answer);
  Play(2);
  EXPECT_EQ(answer.value().error, NetworkError::TimedOut);
}

TEST_F(HttpTest, AServerThatSignedItsOwnCertificateIsNotTrusted) {
  const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(
      EVP_PKEY_Q_keygen(nullptr, nullptr, "EC", "P-256"), EVP_PKEY_free);
  const std::unique_ptr<X509, decltype(&X509_free)> certificate(X509_new(), X509_free);
  // This points into the certificate, which keeps ownership; it must not be freed here.
  X509_NAME* name = X509_get_subject_name(certificate.get());
  X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("127.0.0.1"),
                             -1, -1, 0);
  // Subject and issuer are the same and the key signs its own certificate, so no known authority
  // vouches for it. It is valid for an hour from now, so its dates are not what fails.
  X509_set_issuer_name(certificate.get(), name);
  X509_gmtime_adj(X509_getm_notBefore(certificate.get()), 0);
  X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 3600);
  X509_set_pubkey(certificate.get(), key.get());
  X509_sign(certificate.get(), key.get(), EVP_sha256());

  httplib::SSLServer impostor(certificate.get(), key.get());
  const Listening there(impostor);
  EXPECT_EQ(Fetch({.url = "https" + there.At("/")}).error, NetworkError::Untrusted);
}

using Browser = EngineFixture;

TEST_F(Browser, OpensWebAddressesOnly) {
  std::string opened;
  // Appending instead of assigning makes the comparison below also fail if a refused address was
  // opened or the good one was opened twice.
  Service<Device>().OnOpenInBrowser.Add(this, [&](const std::string& url) { opened += url; });
  for (const char* url : {"file:///etc/passwd", "--help", "javascript:x()", "https://shop.example/?a=1"}) {
    Service<Device>().OpenInBrowser(url);
  }
  EXPECT_EQ(opened, "https://shop.example/?a=1");
}

}  // namespace
}  // namespace velumen
