#include "game/core/requests/ApiManager.h"

#include <algorithm>
#include <functional>
#include <set>

#include "engine/device/Device.h"
#include "engine/network/Http.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Jobs.h"
#include "engine/values/Json.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/requests/Status.h"
#include "game/core/requests/Traits.h"
#include "game/core/start/Environment.h"
#include "game/core/start/Identity.h"
#include "game/core/start/ServerList.h"
#include "game/core/start/ServerListEnv.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/ServerClock.h"
#include "game/data/tables/MasterData.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"

namespace velumen {
namespace {

constexpr std::string_view home_api_name = "game/home";
constexpr std::string_view kTermsPath = "game/acceptServiceTerm";
/// The device id that it carries is the only key to the account that it makes.
constexpr std::string_view kSignUpPath = "game/signup";
/// Its answer holds the credentials with which a developer's client fetches the asset list.
constexpr std::string_view kAuthTokenPath = "debug/getAuthToken";

/// The sample server sends it with the answer to a request that it would charge for once more if it came
/// again.
constexpr const char* kChargesAgain = "x-charges-again";

/// Those whose records have said `dont_show_popup_api`.
struct QuietPaths : std::set<std::string, std::less<>> {};

constexpr double kTimeLimit = 30;
/// A request that fails later than this is said to have timed out.
constexpr double kLongWait = 19;
constexpr float kFirstPause = 0.25f;
constexpr float kLongestPause = 8;
/// Longer answers are parsed and freed beside the frame loop.
constexpr std::size_t kLongAnswer = 100'000;
/// Unpacked. Read as JSON, it may take forty times as much.
constexpr std::size_t kLongestAnswer = 8 << 20;
constexpr int kHttpOk = 200;
constexpr int kHttpBadRequest = 400;
/// Of the player's own disk if it's the sample world's server that says so.
constexpr int kHttpNoRoom = 507;
/// No asset list is newer, so the server asks for no download while the tutorial runs.
constexpr const char* kFileVerInTutorial = "99999999";

HttpHeaders Headers(const IAPI& api) {
  HttpHeaders headers = {
      {"x-did", api.OwnDid().value_or(Util::Did())},
      {"x-uid", Util::Uid()},
      {"x-appver", Util::Version()},
      {"x-filever", TutorialUtil::TutorialEnd() ? std::to_string(Util::FileVer()) : kFileVerInTutorial}};
  if (Util::isIOS() || Util::isAndroid()) headers.emplace_back("x-os", Util::isIOS() ? "ios" : "android");
  headers.emplace_back("Language", Util::ApiLanguageCode());
  headers.emplace_back("Platform", std::to_string(static_cast<int>(Service<ServerListEnv>().androidTarget)));
  if (Util::IsDebug()) {
    headers.emplace_back("Authorization", Service<ProtectedPreferences>().GetText(PPKeys::DEBUG_PASSWORD));
  }
  return headers;
}

/// Whether a request may leave. If not, a dialog tells the player what comes first, unless he is leaving.
bool PassesGate(const IAPI& api) {
  if (TraitOf<dont_check_api>(api) || Service<Device>().wants_to_quit) return true;
  if (SceneManager::Instance()->DateChangeCheck()) return false;
  if (TutorialUtil::TutorialValue() <= TutorialUtil::flag_download ||
      !ResourceManager::Instance()->CheckNextReservationDate())
    return true;
  ErrorManager::Instance()->CheckApiStatusCode(Status::DownloadDue);
  return false;
}

}  // namespace

/// One call of `Post` on its way, step by step in the order below. Whatever it waits for keeps it alive: the
/// network, the tables, a retry dialog. When the last of them lets go, it is over, however it went.
class ApiManager::Request : public std::enable_shared_from_this<Request> {
 public:
  Request(ApiManager* manager, std::shared_ptr<IAPI> api) : manager(manager), api(std::move(api)) {}
  ~Request() {
    if (Engine::IsRunning()) TellRecordOfFailure();
  }

  void Begin() {
    if (path != kSignUpPath) return Send();
    manager->ShowConnecting(true);
    Service<Preferences>().SaveAndTell(Then(&Request::SendIfSaved));
  }

  void SendIfSaved(bool saved) {
    if (saved) return Send();
    manager->ShowConnecting(false);
    AskForRoom(Then(&Request::Begin));
  }

  void Send() {
    HttpRequest request{.url = Util::API_URL() + path,
                        .body = Body(),
                        .headers = Headers(*api),
                        .time_limit = kTimeLimit,
                        .size_limit = kLongestAnswer};
    manager->ShowConnecting(true);
    sent_at = Engine::Get().time.real;
    Service<Http>().Send(std::move(request), Then(&Request::Receive));
  }

  /// The last step, when the tables and the asset list are there.
  void Finish() {
    const bool applied = Guarded("API結果エラー " + path, [this] {
      api->SetResponse(answer);
      record_knows_the_end = true;
      if (manager->take_notices) manager->take_notices(answer, CheckTaskShowApi(path));
    });
    applied ? success_callback() : FailFatally("1113");
    if (is_long) RunJob([spent = std::move(answer)] {}, {});
  }

  void Fail() {
    TellRecordOfFailure();
    failed_callback();
  }

  Callback<> success_callback, failed_callback, retry_callback;
  bool before_title = false;

 private:
  template <class... Args>
  Callback<Args...> Then(void (Request::*step)(Args...)) {
    return {manager, [self = shared_from_this(), step](Args... args) { (*self.*step)(std::move(args)...); }};
  }

  std::optional<DateTime> DebugClock() const {
    const DateTime time = manager->dev_set_time();
    return Util::IsDebug() && time != DateTime::Min() ? std::optional(time) : std::nullopt;
  }

  std::string Body() {
    if (!DebugClock()) return api->GetDataToSend();
    Json body = Json::Parse(api->GetDataToSend());
    body.Set("_setTime", DebugClock()->ToString());
    return body.Dump();
  }

  void Receive(HttpAnswer arrived) {
    http = std::move(arrived);
    if (!http.Header(kChargesAgain).empty() && !TraitOf<dont_retry_api>(*api) &&
        !TraitOf<ask_in_place_of_retry>(*api))
      log::Error("Who retries " + path + " pays twice: its record lacks dont_retry_api");
    // A 400 holds a status like any answer. Of one that broke off after "200" enough may be there.
    const bool has_answer =
        http.status == kHttpOk || http.Succeeded() || (http.IsHttpError() && http.status == kHttpBadRequest);
    if (!has_answer) return TransportFailed();
    is_long = http.body.size() > kLongAnswer;
    if (!is_long) return Judge(Json::TryParse(http.body));
    RunJob([body = std::move(http.body)] { return Json::TryParse(body).value_or(Json()); },
           Then(&Request::Judge));
  }

  void Judge(std::optional<Json> parsed) {
    answer = std::move(parsed).value_or(Json());
    const std::optional<int> status = ReadStatus();
    if (!status && http.IsNetworkError()) return TransportFailed();
    if (status == Status::SendAgain) return SendAgainLater();

    manager->ShowConnecting(false);
    if (!status) return FailFatally("1003");
    if (status == Status::Ok || status == Status::AlsoOk || before_title) return LoadTables();
    Fail();
    ErrorManager::Instance()->CheckApiStatusCode(*status, &answer);
  }

  std::optional<int> ReadStatus() const try { return answer.Get<int>("status"); } catch (const JsonError&) {
    return std::nullopt;
  }

  void SendAgainLater() {
    After(pause, Then(&Request::Send)).InRealTime();
    pause = std::clamp(pause * 2, kFirstPause, kLongestPause);
  }

  void LoadTables() {
    MasterData& tables = Service<MasterData>();
    if (path != home_api_name || tables.end_loadMasterData) return SetClock();
    tables.LoadMasterData(Then(&Request::SetClock), Then(&Request::Fail));
  }

  void SetClock() {
    DebugClock() ? DataManager::SetServerTime(*DebugClock())
                 : DataManager::SetServerTime(http.Header("x-time"));
    if (Util::IsDebug() && path == kAuthTokenPath) Guarded(path, [this] { api->SetResponse(answer); });
    manager->Start(manager->FinishWithAssetList(shared_from_this()));
  }

  void TransportFailed() {
    log::Warning(path + ": " + http.error_text);
    manager->ShowConnecting(false);
    if (before_title) {
      TellRecordOfFailure();
      success_callback();
    } else if (http.status == kHttpNoRoom && Service<ServerListEnv>().is_sample_world) {
      AskForRoom(Then(&Request::Send));  // nothing has counted
    } else if (TraitOf<dont_retry_api>(*api)) {
      FailFatally("1101", Localized("API_MANAGER_FATAL_ERROR_1101_TEXT"), /*home=*/true);
    } else if (http.IsHttpError()) {
      FailFatally("9376");
    } else {
      OfferRetry();
    }
  }

  void OfferRetry() {
    if (path == kTermsPath) Fail();
    const std::string code = Engine::Get().time.real - sent_at > kLongWait ? "1007" : "1008";
    ErrorManager::Instance()->UnaspectedError(
        path == kTermsPath ? retry_callback : Then(&Request::Retry), code,
        Localized("API_MANAGER_UNASPECTED_ERROR_" + code + "_TEXT"), {}, Then(&Request::Fail));
  }

  void AskForRoom(Callback<> again) {
    ErrorManager::Instance()->UnaspectedError(std::move(again), "9873",
                                              Localized("RESOURCE_MANAGER_NOT_ENOUGH_DISK_CAPACITY_ERROR"),
                                              {}, Then(&Request::Fail));
  }

  void Retry() {
    const auto* asking = TraitOf<ask_in_place_of_retry>(*api);
    asking ? manager->Post(asking->Question(), success_callback, failed_callback) : Send();
  }

  void FailFatally(const std::string& code, const std::string& text = {}, bool home = false) {
    Fail();
    ErrorManager::Instance()->FatalError(code, text, home);
  }

  void TellRecordOfFailure() {
    if (!std::exchange(record_knows_the_end, true)) Guarded(path, [this] { api->OnFailure(); });
  }

  const Ref<ApiManager> manager;
  const std::shared_ptr<IAPI> api;
  const std::string path = api->ApiName();
  double sent_at = 0;
  float pause = 0;  // before the next time it is sent again
  HttpAnswer http;
  Json answer;
  bool is_long = false;
  bool record_knows_the_end = false;
};

void ApiManager::Post(std::shared_ptr<IAPI> send_api, Callback<> callback, Callback<> failed_callback,
                      bool before_title, Callback<> retry_callback) {
  if (TraitOf<dont_show_popup_api>(*send_api)) Service<QuietPaths>().insert(send_api->ApiName());
  const auto request = std::make_shared<Request>(this, send_api);
  request->success_callback = std::move(callback);
  request->failed_callback = std::move(failed_callback);
  request->retry_callback = std::move(retry_callback);
  request->before_title = before_title;
  if (PassesGate(*send_api)) request->Begin();
}

Routine ApiManager::FinishWithAssetList(std::shared_ptr<Request> request) {
  (co_await ResourceManager::Instance()->InitFileList()) ? request->Finish() : request->Fail();
}

void ApiManager::ShowConnecting(bool on) { SceneManager::Instance()->ShowConnecting(on); }

bool ApiManager::IsAPIConnecting() const { return SceneManager::Instance()->IsConnecting(); }

bool ApiManager::CheckTaskShowApi(std::string_view api_name) {
  if (Util::IsDebug() && SceneManager::Instance()->actualScene == "Title") return false;
  return !Service<QuietPaths>().contains(api_name);
}

DateTime ApiManager::dev_set_time() const {
  return dev_time == DateTime::Min() ? dev_time
                                     : dev_time.AddSeconds(Engine::Get().time.real - dev_time_set_at);
}

void ApiManager::set_dev_set_time(DateTime time) {
  dev_time = time;
  dev_time_set_at = Engine::Get().time.real;
}

}  // namespace velumen
