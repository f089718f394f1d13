#include "sample/server/Server.h"

#include <atomic>
#include <chrono>
#include <mutex>
#include <random>

#include "engine/base/Log.h"
#include "engine/storage/Crypto.h"
#include "engine/storage/Encodings.h"
#include "engine/values/Strings.h"
#include "sample/content/Content.h"
#include "sample/server/Calendar.h"
#include "sample/server/GameServer.h"
#include "sample/server/Listener.h"

namespace velumen::sample {
namespace {

constexpr double kForEver = 1e9;
constexpr std::string_view kServerList = "gameServerListQoo.json";

Response ServerList(const std::string& game_url, const std::string& content_url) {
  const Json source = Json::Object({{"source", "aws"}, {"url", content_url}});
  const Json entry =
      Json::Object({{"version", "default"}, {"apiUrl", game_url}, {"fileUrls", Json::Array({source})}});
  return JsonResponse(Json::Object({{"versionList", Json::Array({entry})}}));
}

Bytes Noise() {
  std::minstd_rand random;
  Bytes noise(256, 0);
  for (char& byte : noise) byte = static_cast<char>(random());
  return noise;
}

}  // namespace

struct Server::Inner {
  explicit Inner(Options given)
      : options(std::move(given)),
        content(options.watch_content),
        game(options.accounts_file, options.record),
        listener(options.port, std::bind_front(&Inner::Handle, this)) {}

  std::string Url() const { return "http://127.0.0.1:" + std::to_string(listener.Port()) + "/"; }
  std::string GameUrl() const { return Url() + folder; }

  DateTime Now() const {
    const std::lock_guard lock(mutex);
    return (options.real_clock ? machine_started + TimeSpan::SinceBoot() : SampleNow()) + ahead;
  }

  std::optional<Response> Handle(Request request, const Connection& connection) {
    if (request.path.starts_with(folder)) {
      request.path.erase(0, folder.size());
    } else if (request.method == "POST" || request.path == kServerList) {
      return Response{.code = 404};
    }
    const int calm_before = calms;
    const std::optional<Failure> failure = Receive(request);
    std::optional<Response> response =
        failure ? GoWrong(*failure, request, connection, calm_before) : Answer(request);
    if (response) response->headers["x-time"] = Now().ToString();
    return response;
  }

  /// Notes the request, and gives the failure that strikes it.
  std::optional<Failure> Receive(const Request& request) {
    const std::lock_guard lock(mutex);
    if (options.record) requests.push_back(request);
    for (auto& [failure, seen] : failures) {
      if (failure.times <= 0 || !Contains(request.path, failure.path) || ++seen < failure.every) continue;
      seen = 0;
      --failure.times;
      return failure;
    }
    return std::nullopt;
  }

  Response Answer(const Request& request) {
    if (auto bytes = Served(request.path)) return {.body = std::move(*bytes)};
    try {
      if (request.method == "POST")
        return game.Answer(request, Now(), options.watch_content ? content.Version() : 0);
      if (request.path != kServerList) return content.Answer(request.path, Now());
      content.WaitForBuiltInPictures();
      return ServerList(GameUrl(), Url());
    } catch (const std::exception& error) {
      log::Error("The sample server cannot answer " + request.path + ": " + error.what());
      // A download that fails in any other way is tried again and again.
      return {.code = request.method == "POST" ? 500 : 404};
    }
  }

  std::optional<Bytes> Served(const std::string& path) const {
    const std::lock_guard lock(mutex);
    for (const auto& [ending, bytes] : served) {
      if (path.ends_with(ending)) return bytes;
    }
    return std::nullopt;
  }

  std::optional<Response> GoWrong(const Failure& failure, const Request& request,
                                  const Connection& connection, int calm_before) {
    const auto hold = [&](double seconds) {
      const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
      while (std::chrono::steady_clock::now() < end && calms == calm_before) {
        if (connection.WaitForHangUp(0.005)) return false;
      }
      return true;
    };
    const auto body_or = [&](Bytes plain) { return failure.body.empty() ? plain : failure.body; };

    if (failure.how == Failure::Status)
      return Response{.body = body_or(Json::Object({{"status", failure.code}}).Dump())};
    if (failure.how == Failure::Http) return Response{.code = failure.code, .body = failure.body};
    if (failure.how == Failure::Drop || (failure.how == Failure::Silence && !hold(kForEver)))
      return std::nullopt;

    Response response = Answer(request);
    if (failure.how == Failure::Slow) hold(failure.seconds);
    if (failure.how == Failure::Truncate) response.body.resize(response.body.size() / 2);
    if (failure.how == Failure::Nonsense) response.body = body_or(Noise());
    if (failure.how != Failure::Stall && failure.how != Failure::BreakOff) return response;
    connection.SendHalf(response);
    if (failure.how == Failure::Stall) hold(kForEver);
    return std::nullopt;
  }

  const DateTime machine_started = DateTime::Now() - TimeSpan::SinceBoot();  ///< its clock may be set later
  const Options options;
  const std::string folder = options.hidden ? ToHex(SecretBytes(16)) + "/" : "";
  Content content;
  GameServer game;
  std::atomic<int> calms = 0;  ///< how often failing was stopped

  mutable std::mutex mutex;
  TimeSpan ahead;
  std::vector<std::pair<Failure, int>> failures;  ///< each with the requests it has let pass since it struck
  std::map<std::string, Bytes> served;
  std::vector<Request> requests;

  Listener listener;  ///< last: its threads use all the others
};

Server::Server() : Server(Options{}) {}

Server::Server(Options options) : inner(std::make_unique<Inner>(std::move(options))) {
  if (!inner->options.real_dice) SeedDice(1);
}

Server::~Server() { inner->content.Stop(); }

Server::Options Server::ForPlaying(std::string accounts_file) {
  return {.accounts_file = std::move(accounts_file),
          .real_clock = true,
          .watch_content = true,
          .record = false,
          .real_dice = true,
          .hidden = true};
}

std::string Server::Url() const { return inner->Url(); }

std::string Server::ServerListUrl() const { return inner->GameUrl() + std::string(kServerList); }

std::string Server::BindSampleAccount(std::string_view device_id) {
  inner->game.BindSampleAccount(device_id);
  return Accounts::kSampleUid;
}

void Server::DrawAhead(std::string_view language_code) {
  inner->content.DrawAhead(LanguageOfCode(language_code).value_or(Language::Traditional));
}

void Server::SetNow(DateTime now) {
  const TimeSpan step = now - inner->Now();
  const std::lock_guard lock(inner->mutex);
  inner->ahead = inner->ahead + step;
}

void Server::SeedDice(std::uint64_t seed) {
  inner->game.LoadDice([&](RandomSource& dice) { dice.Seed(seed); });
}

void Server::ScriptDice(std::initializer_list<int> results) {
  inner->game.LoadDice([&](RandomSource& dice) { dice.Script(results); });
}

Json Server::UserOf(std::string_view uid) const {
  Json user;
  inner->game.Edit(uid, inner->Now(), [&](const Account& account) { user = account.User(); });
  return user;
}

void Server::EditUser(std::string_view uid, const std::function<void(Json&)>& edit) {
  inner->game.Edit(uid, inner->Now(), [&](const Account& account) { edit(account.User()); });
}

void Server::Fail(Failure failure) {
  const std::lock_guard lock(inner->mutex);
  inner->failures.emplace_back(std::move(failure), 0);
}

void Server::StopFailing() {
  const std::lock_guard lock(inner->mutex);
  inner->failures.clear();
  ++inner->calms;
}

void Server::SendStandIns() { inner->content.SendStandIns(); }

void Server::Serve(std::string path_ending, Bytes bytes) {
  const std::lock_guard lock(inner->mutex);
  inner->served[std::move(path_ending)] = std::move(bytes);
}

std::vector<Request> Server::Requests(std::string_view path) const {
  const std::lock_guard lock(inner->mutex);
  std::vector<Request> fitting;
  for (const Request& request : inner->requests) {
    if (Contains(request.path, path)) fitting.push_back(request);
  }
  return fitting;
}

}  // namespace velumen::sample
