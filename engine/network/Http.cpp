/*
 * Keeps each request in `under_way` from Send until it is over, and ends it with an answer, a
 * refusal or a time-out. Send checks the request and hands it to Leave, at once or, if it has a
 * body, when the files are written; Leave passes it to the Wire. Answers come back through the
 * engine's news, while WatchClocks looks at the limits and clears out what is over. State::End is
 * the one way to finish, and it sets `called_off` even after a success.
 */
#include "engine/network/Http.h"

#include <strings.h>

#include <algorithm>
#include <chrono>

#include "engine/Engine.h"
#include "engine/network/Url.h"
#include "engine/network/Wire.h"
#include "engine/storage/Files.h"
#include "engine/time/Patience.h"

namespace velumen {
namespace {

bool BreaksLine(std::string_view text) {
  // The length is given because a plain literal would end at the \0.
  return text.find_first_of(std::string_view("\r\n\0", 3)) != text.npos;
}

std::optional<std::string> WhyNotAllowed(const HttpRequest& request) {
  const std::optional<Url> url = Url::Parse(request.url);
  if (!url) return "not an address";
  if (!url->IsSafeToFetch()) return "only HTTPS may leave this machine";
  for (const auto& [name, value] : request.headers) {
    if (BreaksLine(name) || BreaksLine(value)) return "a line break in a header";
  }
  return std::nullopt;
}

}  // namespace

std::string HttpAnswer::Header(std::string_view name) const {
  for (const auto& [key, value] : headers) {
    // Names match in any case, and the first match wins. A missing header and an empty one both
    // give an empty text.
    if (key.size() == name.size() && strncasecmp(key.data(), name.data(), name.size()) == 0) return value;
  }
  return {};
}

struct HttpTransfer::State : Exchange {
  /// Its callback is handed out once; then it is over. The errand goes with it.
  Callback<HttpAnswer> End() {
    // Set before the callback runs, so the callback already finds its transfer over.
    called_off = true;
    errand = nullptr;
    return std::exchange(done, {});
  }

  bool IsLate(double now) const {
    // A time limit of 0 or less means none, while the silence limit holds for every request.
    return (request.time_limit > 0 && now - sent_at >= request.time_limit - kHair) ||
           now - heard_at >= request.silence_limit - kHair;
  }

  // All of these belong to the main thread.
  Callback<HttpAnswer> done;
  Errand errand;
  double sent_at = 0;
  double heard_at = 0;
  std::uint64_t heard = 0;
};

bool HttpTransfer::IsOver() const { return !state || state->called_off; }

std::uint64_t HttpTransfer::BytesReceived() const { return state ? state->received.load() : 0; }

float HttpTransfer::Progress() const {
  const std::uint64_t expected = state ? state->expected.load() : 0;
  // More bytes than expected still count as 1.
  return expected == 0 ? 0 : std::min(1.0f, static_cast<float>(BytesReceived()) / expected);
}

Http::Http() { Engine::Get().At(Engine::Step::Input).Add(this, &Http::WatchClocks); }

Http::~Http() {
  // The callbacks are dropped here without being called.
  for (const Transfer& transfer : under_way) transfer->End();
}

HttpTransfer Http::Send(HttpRequest request, Callback<HttpAnswer> done) {
  Engine& engine = Engine::Get();
  // A copy of the pointer, not a reference into `under_way`, which may move its elements when it
  // grows.
  const Transfer transfer = under_way.emplace_back(std::make_shared<HttpTransfer::State>());
  transfer->request = std::move(request);
  transfer->done = std::move(done);
  transfer->errand = engine.news.BeginErrand();
  transfer->sent_at = transfer->heard_at = engine.time.real;

  if (const std::optional<std::string> why = WhyNotAllowed(transfer->request)) {
    // Posted rather than called, so that `done` does not run before Send has returned the handle.
    engine.news.Post({this, [transfer, why] {
                        transfer->End()({.error = NetworkError::NotAllowed, .error_text = *why});
                      }});
  } else if (transfer->request.body) {
    Service<Files>().WhenWritten({this, [this, transfer] { Leave(transfer); }});
  } else {
    Leave(transfer);
  }

  HttpTransfer handle;
  handle.state = transfer;
  return handle;
}

bool Http::IsTelling() const {
  // Transfers that are over stay in the list until WatchClocks next runs, so they have to be left
  // out here.
  return std::ranges::any_of(
      under_way, [](const Transfer& transfer) { return !transfer->called_off && transfer->request.body; });
}

void Http::StopWaiting() {
  for (const Transfer& transfer : under_way) transfer->errand = nullptr;
}

void Http::Leave(const Transfer& transfer) {
  News& news = Engine::Get().news;
  if (!wire) {
    wire = std::make_unique<Wire>([this, &news](auto exchange, HttpAnswer answer) {
      if (exchange->awaited) return exchange->awaited->set_value(std::move(answer));
      news.Post({this, [exchange, answer = std::move(answer)]() mutable {
                   static_cast<HttpTransfer::State&>(*exchange).End()(std::move(answer));
                 }});
    });
  }
  const bool is_awaited = Service<Patience>().is_endless;
  // Must come before Send: the Wire's callback looks at `awaited` to choose between the promise
  // and the news.
  if (is_awaited) transfer->awaited.emplace();
  wire->Send(transfer);
  if (!is_awaited) return;
  // The requests of one frame are under way side by side; their answers are heard in the order of asking.
  news.Post({this, [transfer] {
               constexpr int kLongestMinutes = 4;  // the sample world may have to draw it first
               if (transfer->called_off) return;
               // Blocks until the promise is kept. If the wait runs out, End is not called here,
               // and the transfer is left to the limits in WatchClocks.
               std::future<HttpAnswer> answer = transfer->awaited->get_future();
               if (answer.wait_for(std::chrono::minutes(kLongestMinutes)) == std::future_status::ready)
                 transfer->End()(answer.get());
             }});
}

void Http::WatchClocks() {
  if (under_way.empty()) return;
  const double now = Engine::Get().time.real;
  // Goes through a copy, because a callback may call Send and so change `under_way` during the
  // loop.
  for (const Transfer& transfer : std::vector(under_way)) {
    if (transfer->called_off) continue;
    // Until the exchange has begun, its silence clock starts afresh every frame, so waiting for
    // files or a turn is not silence. The time limit does run meanwhile, from `sent_at`.
    if (const std::uint64_t received = transfer->received; !transfer->begun || received != transfer->heard) {
      transfer->heard = received;
      transfer->heard_at = now;
    }
    if (transfer->IsLate(now))
      transfer->End()({.error = NetworkError::TimedOut, .error_text = "no answer in time"});
  }
  const auto over =
      std::erase_if(under_way, [](const Transfer& transfer) { return transfer->called_off.load(); });
  // There is no Wire yet if every request so far was refused or is still waiting for files.
  if (over > 0 && wire) wire->Wake();
}

}  // namespace velumen
