#pragma once

#include <functional>
#include <future>
#include <list>
#include <memory>
#include <optional>
#include <thread>

#include "sample/server/Messages.h"

namespace velumen::sample {

/// One client's line, for answers that HTTP does not provide for.
class Connection {
 public:
  explicit Connection(int socket) : socket(socket) {}
  Connection(const Connection&) = delete;
  ~Connection();

  /// Announces the whole answer and sends half of it.
  void SendHalf(const Response& response) const;
  /// Waits at most so long. True if either side has hung up.
  bool WaitForHangUp(double seconds) const;
  void HangUp() const;

  const int socket;
};

/// HTTP on 127.0.0.1, a thread for each connection. cpp-httplib reads and writes the messages; the sockets
/// are ours, because its own server takes seconds to stop while a client keeps a line open.
class Listener {
 public:
  /// Called on many threads at once. None: hang up.
  using Handler = std::function<std::optional<Response>(Request, const Connection&)>;

  /// Port 0 is any that is free. Throws if it cannot be had.
  Listener(int port, Handler handler);
  /// Hangs up on everybody, and waits for the handlers that are still at work.
  ~Listener();

  int Port() const { return port; }

 private:
  struct Client {
    std::shared_ptr<Connection> connection;
    std::future<void> served;
  };

  void Accept();
  void Serve(const Connection& connection) const;

  const Handler handler;
  const Connection door;
  int port;
  std::list<Client> clients;
  std::thread acceptor;
};

}  // namespace velumen::sample
