#include "sample/server/Listener.h"

#include <httplib.h>
#include <poll.h>

#include <system_error>

#include "engine/values/Strings.h"

namespace velumen::sample {
namespace {

constexpr int kIdleSeconds = 600;
constexpr std::size_t kLargestBody = 4 << 20;

/// Else the library would refuse a long body that calls itself a form, and spend time on compressing.
void HideFromLibrary(httplib::Request& request) {
  request.headers.erase("Content-Type");
  request.headers.erase("Accept-Encoding");
}

struct Protocol : httplib::Server {
  /// Answers one request of the connection.
  template <class Stream>
  bool Process(Stream& stream, bool& closed) {
    if constexpr (requires { process_request(stream, false, closed, HideFromLibrary); }) {
      return process_request(stream, false, closed, HideFromLibrary);
    } else {  // newer ones can tell a handler who the two ends are; ours doesn't ask
      return process_request(stream, "", 0, "", 0, false, closed, HideFromLibrary);
    }
  }
};

Request FromLibrary(const httplib::Request& received) {
  Request request{.method = received.method, .path = received.path, .body = received.body};
  request.path.erase(0, request.path.find_first_not_of('/'));
  for (const auto& [name, value] : received.headers) request.headers[ToLower(name)] = value;
  return request;
}

}  // namespace

Connection::~Connection() { close(socket); }

void Connection::SendHalf(const Response& response) const {
  const Bytes half =
      fmt::format("HTTP/1.1 {} OK\r\nContent-Length: {}\r\n\r\n{}", response.code, response.body.size(),
                  BytesView(response.body).substr(0, response.body.size() / 2));
  send(socket, half.data(), half.size(), MSG_NOSIGNAL);
}

bool Connection::WaitForHangUp(double seconds) const {
  pollfd watched{.fd = socket, .events = POLLRDHUP};
  return poll(&watched, 1, static_cast<int>(seconds * 1000)) > 0;
}

void Connection::HangUp() const { shutdown(socket, SHUT_RDWR); }

Listener::Listener(int wanted_port, Handler handler)
    : handler(std::move(handler)), door(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
  const int on = 1;
  setsockopt(door.socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
  setsockopt(door.socket, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
  sockaddr_in address{
      .sin_family = AF_INET, .sin_port = htons(wanted_port), .sin_addr = {htonl(INADDR_LOOPBACK)}};
  auto* any = reinterpret_cast<sockaddr*>(&address);
  socklen_t size = sizeof address;
  if (bind(door.socket, any, size) || listen(door.socket, SOMAXCONN) ||
      getsockname(door.socket, any, &size)) {
    throw std::system_error(errno, std::generic_category(), "The sample server cannot listen");
  }
  port = ntohs(address.sin_port);
  acceptor = std::thread(&Listener::Accept, this);
}

Listener::~Listener() {
  door.HangUp();
  acceptor.join();
  for (const Client& client : clients) client.connection->HangUp();
}

void Listener::Accept() {
  using namespace std::chrono_literals;
  while (true) {
    clients.remove_if(
        [](const Client& client) { return client.served.wait_for(0s) == std::future_status::ready; });
    const int accepted = accept4(door.socket, nullptr, nullptr, SOCK_CLOEXEC);
    if (accepted >= 0) {
      auto connection = std::make_shared<Connection>(accepted);
      clients.push_back(
          {connection, std::async(std::launch::async, [this, connection] { Serve(*connection); })});
    } else if (errno == EINVAL) {  // the door was shut
      return;
    } else {
      std::this_thread::sleep_for(10ms);
    }
  }
}

void Listener::Serve(const Connection& connection) const {
  const auto answer = [&](const httplib::Request& received, httplib::Response& sent) {
    std::optional<Response> response = handler(FromLibrary(received), connection);
    if (!response) return connection.HangUp();
    if (response->code != 200) sent.status = response->code;  // left open, it becomes 206 for a range
    sent.body = std::move(response->body);
    sent.headers.insert(response->headers.begin(), response->headers.end());
    sent.set_header("Content-Type", response->type);
  };
  Protocol protocol;
  protocol.Get(".*", answer).Post(".*", answer).set_payload_max_length(kLargestBody);
  httplib::detail::process_client_socket(connection.socket, kIdleSeconds, 0, kIdleSeconds, 0,
                                         [&](httplib::Stream& stream) {
                                           bool closed = false;
                                           while (!closed && protocol.Process(stream, closed)) {}
                                           return true;
                                         });
  connection.HangUp();
}

}  // namespace velumen::sample
