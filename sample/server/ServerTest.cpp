#include <future>
#include <thread>

#include "engine/base/Log.h"
#include "sample/testing/ServerFixture.h"

namespace velumen::sample {
namespace {

using SampleServer = ServerFixture;

TEST_F(SampleServer, ListLeadsToItself) {
  const Json entry = Json::Parse(Get("gameServerListQoo.json").body)["versionList"][0];
  EXPECT_EQ(entry.Get<std::string>("apiUrl"), server->Url());
  EXPECT_EQ(entry["fileUrls"][0].Get<std::string>("url"), server->Url());
}

TEST_F(SampleServer, OnlyWhoKnowsTheListsAddressCanPlayWhenItIsHidden) {
  server.emplace(Server::Options{.hidden = true});
  EXPECT_EQ(Get("gameServerListQoo.json").code, 404);
  EXPECT_EQ(Post("game/title", "{}").code, 404);
  EXPECT_EQ(Get("HTML/zh-cmn-Hant/help/help.html").code, 200);

  const std::string list = server->ServerListUrl().substr(server->Url().size());
  const std::string game =
      Json::Parse(Get(list).body)["versionList"][0].Get<std::string>("apiUrl").substr(server->Url().size());
  EXPECT_EQ(Post(game + "game/title", "{}").code, 200);
}

TEST_F(SampleServer, AnswersFromTheSampleFileWithItsClock) {
  server->SetNow({2027, 3, 1, 9});
  const Response answer =
      Post("/game/rovoraKeyExchange",
           R"({"original_key_count":6,"exchange_key_count":1,"long":")" + Bytes(20'000, 'x') + R"("})");
  EXPECT_EQ(Json::Parse(answer.body).Get<int>("status"), 0);
  EXPECT_EQ(answer.headers.at("x-time"), "2027-03-01 09:00:00");
  ASSERT_EQ(server->Requests("rovora").size(), 1u);
  EXPECT_EQ(server->Requests()[0].Header("x-did"), device);
}

TEST_F(SampleServer, RefusesWhatIsNoRequest) {
  for (const char* path :
       {"", "game/", "game/nothing", "game/home-new", "other/login", "game/../answers/home"}) {
    EXPECT_EQ(Post(path, "{}").code, 404) << path;
  }
  for (const char* body : {"", "{", "[]", R"({"finished_individual_tutorials":"x"})"}) {
    EXPECT_EQ(Post("game/home", body).code, 400) << body;
  }
}

TEST_F(SampleServer, TakesNothingThatItCannotSave) {
  server.emplace(Server::Options{.accounts_file = "/dev/null/accounts.json"});
  EXPECT_EQ(Post("game/title", "{}").code, 200) << "nothing was to be saved";
  server->BindSampleAccount(device);
  const Json before = server->UserOf(uid);
  EXPECT_EQ(Post("game/itemBuy", R"({"shop_item_id": 3, "count": 5, "use_item_ids": {"1": 20000}})").code,
            507);
  EXPECT_EQ(server->UserOf(uid), before);

  const std::string own = std::exchange(device, "new phone");
  EXPECT_EQ(Post("game/transferExec", R"({"transfer_id": "318204771", "pw": "velumen27"})").code, 507);
  device = own;
  EXPECT_EQ(Post("game/login", "{}").code, 507) << "it forgot him";
  log::DeliverFromThreads();  // its complaints, or a later test would hear them
}

TEST_F(SampleServer, FailsAsItIsTold) {
  server->Serve("file", "0123456789");
  const struct {
    Failure failure;
    int code;
    const char* body;
  } cases[] = {
      {{.how = Failure::Status, .code = 90000}, 200, R"({"status":90000})"},
      {{.how = Failure::Http, .code = 503}, 503, ""},
      {{.how = Failure::Silence}, 0, ""},
      {{.how = Failure::Drop}, 0, ""},
      {{.how = Failure::Slow, .seconds = 60}, 0, ""},
      {{.how = Failure::Slow, .seconds = 0.01}, 200, "0123456789"},
      {{.how = Failure::Stall}, 0, ""},
      {{.how = Failure::BreakOff}, 0, ""},
      {{.how = Failure::Truncate}, 200, "01234"},
      {{.how = Failure::Nonsense, .body = "?"}, 200, "?"},
  };
  for (const auto& [failure, code, body] : cases) {
    SCOPED_TRACE(failure.how);
    const std::size_t before = server->Requests().size();
    server->Fail(failure);
    const bool holds =
        failure.how == Failure::Silence || failure.how == Failure::Stall || failure.seconds > 1;
    const Response struck = Get("file", holds ? 0.05 : 60);
    EXPECT_EQ(struck.code, code);
    EXPECT_EQ(struck.body, body);
    while (server->Requests().size() == before) std::this_thread::yield();
    EXPECT_EQ(Get("file").body, "0123456789");
  }
}

TEST_F(SampleServer, StrikesEveryThirdOfOnePath) {
  server->Fail({.how = Failure::Http, .path = "game/title", .code = 500, .times = 2, .every = 3});
  std::string struck;
  for (int i = 0; i < 9; ++i) {
    EXPECT_EQ(Get("gameServerListQoo.json").code, 200);
    struck += Post("game/title", "{}").code == 500 ? 'x' : '.';
  }
  EXPECT_EQ(struck, "..x..x...");
}

TEST_F(SampleServer, LetsGoOfThoseItHolds) {
  const auto held = [&] {
    const std::size_t before = server->Requests().size();
    server->Fail({.how = Failure::Silence});
    auto answer = std::async(std::launch::async, [&] { return Get("gameServerListQoo.json").code; });
    while (server->Requests().size() == before) std::this_thread::yield();
    return answer;
  };
  auto calmed = held();
  server->StopFailing();
  EXPECT_EQ(calmed.get(), 200);

  auto ended = held();
  server.reset();
  EXPECT_EQ(ended.get(), 0);
}

}  // namespace
}  // namespace velumen::sample
