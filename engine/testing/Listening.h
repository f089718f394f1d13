/*
 * Runs an HTTP server on a free local port in its own thread. The server must outlive this object,
 * whose destructor stops it and joins the thread.
 */
#pragma once

#include <httplib.h>

#include <string>
#include <thread>

namespace velumen {

/// Lets a server listen for as long as this lives.
class Listening {
 public:
  explicit Listening(httplib::Server& server) : server(server), port(server.bind_to_any_port("127.0.0.1")) {
    // One request per connection, so stopping does not wait for idle ones.
    server.set_keep_alive_max_count(1);
    thread = std::thread([&server] { server.listen_after_bind(); });
    while (!server.is_running()) std::this_thread::yield();
  }
  ~Listening() {
    server.stop();
    thread.join();
  }
  // Starts after the scheme, which the caller puts in front.
  std::string At(const std::string& path) const { return "://127.0.0.1:" + std::to_string(port) + path; }

 private:
  httplib::Server& server;
  int port;
  std::thread thread;
};

}  // namespace velumen
