/*
 * Runs HTTP transfers on one thread of its own through libcurl's multi interface. `Send` queues an
 * exchange under a lock and wakes the thread, which turns it into a `Call`, drives all calls
 * together and passes each finished answer to `arrival`. Progress and cancelling go through the
 * atomics of the exchange. The calls and their handles are touched by the network thread alone;
 * other threads use only the queue, the closing flag and the wakeup.
 */
#include "engine/network/Wire.h"

#include <curl/curl.h>

#include <algorithm>
#include <deque>
#include <list>
#include <mutex>
#include <thread>

#include "engine/network/Url.h"

namespace velumen {
namespace {

// More would only open connections that servers refuse. Posts never wait: a download must not hold up a tap.
constexpr std::size_t kMostFetchesAtOnce = 16;
constexpr long kMostRedirections = 8;
constexpr int kLongestSleepMs = 60'000;

NetworkError KindOf(CURLcode code) {
  switch (code) {
    case CURLE_OK:
      return NetworkError::None;
    case CURLE_UNSUPPORTED_PROTOCOL:
    case CURLE_URL_MALFORMAT:
      return NetworkError::NotAllowed;
    case CURLE_COULDNT_RESOLVE_PROXY:
    case CURLE_COULDNT_RESOLVE_HOST:
    case CURLE_COULDNT_CONNECT:
      return NetworkError::Unreachable;
    case CURLE_PEER_FAILED_VERIFICATION:
      return NetworkError::Untrusted;
    case CURLE_OPERATION_TIMEDOUT:
      return NetworkError::TimedOut;
    // `Receive` refuses bytes only when they would exceed the size limit, and libcurl reports that
    // as a write error.
    case CURLE_WRITE_ERROR:
      return NetworkError::TooLong;
    default:
      return NetworkError::BrokenOff;
  }
}

/// One request in the library's hands.
class Call {
 public:
  // libcurl gets `this` as the target for received data, so a call must stay at its address: it
  // cannot be copied, and it lives in a `std::list`. The handle joins the multi only after all its
  // options are set.
  Call(CURLM* multi, std::shared_ptr<Exchange> shared) : exchange(std::move(shared)), multi(multi) {
    const HttpRequest& request = exchange->request;
    curl_easy_setopt(easy, CURLOPT_URL, request.url.c_str());
    curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
    // The empty string offers every compression that libcurl was built with, and bodies arrive
    // unpacked.
    curl_easy_setopt(easy, CURLOPT_ACCEPT_ENCODING, "");
    curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, &Call::Receive);
    curl_easy_setopt(easy, CURLOPT_WRITEDATA, this);
    // An empty proxy also overrides one from the environment, which could not reach this machine's
    // own servers.
    if (Url::Parse(request.url).value_or(Url{}).IsThisMachine()) curl_easy_setopt(easy, CURLOPT_PROXY, "");
    request.body ? MakePost(*request.body) : MakeGet();
    // libcurl takes "name:" as an order to leave a header out; "name;" is its way to send one with
    // an empty value.
    for (const auto& [name, value] : request.headers)
      AddHeader(value.empty() ? name + ";" : name + ": " + value);
    curl_easy_setopt(easy, CURLOPT_HTTPHEADER, headers);
    curl_multi_add_handle(multi, easy);
    exchange->begun = true;
  }
  Call(const Call&) = delete;
  // The handle leaves the multi before it is freed, and the header list goes last because the
  // handle refers to it.
  ~Call() {
    curl_multi_remove_handle(multi, easy);
    curl_easy_cleanup(easy);
    curl_slist_free_all(headers);
  }

  // Moves the body out, so it may be called only once for each call.
  HttpAnswer Finish(CURLcode code) {
    long status = 0;
    curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
    HttpAnswer answer{.error = KindOf(code), .status = static_cast<int>(status), .body = std::move(body)};
    // -1 selects the last request of a redirected series, so headers of the detours are left out.
    for (curl_header* at = nullptr; (at = curl_easy_nextheader(easy, CURLH_HEADER, -1, at));) {
      answer.headers.emplace_back(at->name, at->value);
    }
    if (answer.IsNetworkError()) answer.error_text = curl_easy_strerror(code);
    if (answer.IsHttpError()) answer.error_text = "HTTP " + std::to_string(status);
    return answer;
  }

  CURL* const easy = curl_easy_init();
  const std::shared_ptr<Exchange> exchange;

 private:
  void MakeGet() {
    curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(easy, CURLOPT_MAXREDIRS, kMostRedirections);
    // A redirection to plain HTTP ends the transfer with an unsupported protocol, which becomes
    // `NotAllowed`.
    curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, "https");
  }

  void MakePost(const Bytes& sent) {
    // libcurl does not copy these bytes; they stay valid because the call shares ownership of the
    // exchange.
    curl_easy_setopt(easy, CURLOPT_POSTFIELDS, sent.data());
    curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(sent.size()));
    // When a kept connection dies without a word, the library sends the request again on its own. A draw that
    // is paid for must not happen twice.
    curl_easy_setopt(easy, CURLOPT_FRESH_CONNECT, 1L);
    curl_easy_setopt(easy, CURLOPT_FORBID_REUSE, 1L);
    AddHeader("Content-Type:");  // these take away the library's own
    AddHeader("Expect:");
  }

  void AddHeader(const std::string& line) { headers = curl_slist_append(headers, line.c_str()); }

  // Returning less than `count` makes libcurl abort the transfer. With a limit of 4, a first piece
  // of 5 bytes is refused whole.
  static std::size_t Receive(char* bytes, std::size_t, std::size_t count, void* self) {
    Call& call = *static_cast<Call*>(self);
    const std::size_t limit = call.exchange->request.size_limit;
    if (call.body.size() + count > limit) return 0;
    curl_off_t length = 0;
    curl_easy_getinfo(call.easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
    // The length is -1 while unknown, which is stored as 0.
    call.exchange->expected = std::max<curl_off_t>(length, 0);
    // The announced length is only the server's word, so no more than the limit is reserved for
    // it.
    if (call.body.empty()) call.body.reserve(std::min<std::size_t>(call.exchange->expected, limit));
    call.exchange->received = call.body.append(bytes, count).size();
    return count;
  }

  CURLM* const multi;
  curl_slist* headers = nullptr;
  Bytes body;
};

// The static makes the global setup run once, before the first multi handle, even if several
// threads come here.
CURLM* NewMulti() {
  [[maybe_unused]] static const CURLcode once = curl_global_init(CURL_GLOBAL_DEFAULT);
  return curl_multi_init();
}

}  // namespace

struct Wire::Line {
  void Work() {
    while (!closing) {
      // Cancelled calls go first, so that their places can be filled in the same round.
      calls.remove_if([](const Call& call) { return call.exchange->called_off.load(); });
      BeginWaiting();
      int running = 0;
      curl_multi_perform(multi, &running);
      // Sleeps until a socket stirs, a libcurl timer is due or `Wake` is called; a wakeup that
      // comes before the sleep still ends it. After a finished call it goes round again at once,
      // since a place may be free.
      if (!HandOverFinished()) curl_multi_poll(multi, nullptr, 0, kLongestSleepMs, nullptr);
    }
    calls.clear();
  }

  void BeginWaiting() {
    const std::lock_guard lock(mutex);
    // Looking at the front is enough because posts stand before fetches. Running posts count
    // towards the 16 too: with 10 posts and 6 fetches under way, the next fetch waits.
    while (!waiting.empty() && (waiting.front()->request.body || calls.size() < kMostFetchesAtOnce)) {
      if (!waiting.front()->called_off) calls.emplace_back(multi, waiting.front());
      waiting.pop_front();
    }
  }

  bool HandOverFinished() {
    bool any = false;
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(multi, &left)) {
      const auto call = std::find_if(calls.begin(), calls.end(),
                                     [&](const Call& each) { return each.easy == message->easy_handle; });
      // The message belongs to the handle, so its result is read before `erase` destroys the call.
      arrival(call->exchange, call->Finish(message->data.result));
      calls.erase(call);
      any = true;
    }
    return any;
  }

  Arrival arrival;
  CURLM* const multi = NewMulti();
  std::list<Call> calls;
  std::mutex mutex;
  std::deque<std::shared_ptr<Exchange>> waiting;  // the posts first
  std::atomic<bool> closing = false;
  // Declared last because the thread starts at once and uses all the members above.
  std::thread thread{[this] { Work(); }};
};

Wire::Wire(Arrival arrival) : line(new Line{std::move(arrival)}) {}

Wire::~Wire() {
  // The flag is set before the wakeup, so the thread sees it when it wakes. The multi is cleaned
  // up only after the join, when the thread has removed all its calls.
  line->closing = true;
  Wake();
  line->thread.join();
  curl_multi_cleanup(line->multi);
}

void Wire::Send(std::shared_ptr<Exchange> exchange) {
  const std::lock_guard lock(line->mutex);
  auto& waiting = line->waiting;
  const auto is_fetch = [](const auto& other) { return !other->request.body; };
  // A post goes behind the waiting posts and before the first fetch: with post A and fetch B
  // waiting, post C makes the order A, C, B.
  const auto place =
      is_fetch(exchange) ? waiting.end() : std::find_if(waiting.begin(), waiting.end(), is_fetch);
  waiting.insert(place, std::move(exchange));
  Wake();
}

void Wire::Wake() { curl_multi_wakeup(line->multi); }

}  // namespace velumen
