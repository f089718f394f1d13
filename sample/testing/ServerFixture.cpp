/*
 * Sends plain HTTP requests to the fixture's sample server and turns each outcome into a
 * `Response`. `Ask` goes through `Post`, which takes its headers from the fixture's fields at each
 * call, so a test changes those before it asks.
 */
#include "sample/testing/ServerFixture.h"

#include <httplib.h>

namespace velumen::sample {
namespace {

httplib::Client ClientOf(const Server& server) {
  // The last character of the URL is cut off, because the requests put a "/" before their path
  // themselves.
  return httplib::Client(server.Url().substr(0, server.Url().size() - 1));
}

Response Received(const httplib::Result& result) {
  // Without a result there is no status to read, hence code 0.
  if (!result) return {.code = 0};
  return {result->status,
          result->body,
          result->get_header_value("Content-Type"),
          {result->headers.begin(), result->headers.end()}};
}

}  // namespace

Response ServerFixture::Get(const std::string& path, double patience) const {
  httplib::Client client = ClientOf(*server);
  client.set_read_timeout(std::chrono::duration<double>(patience));
  return Received(client.Get("/" + path));
}

Response ServerFixture::Post(const std::string& path, const Bytes& body) const {
  const httplib::Headers headers{{"x-uid", uid},
                                 {"X-Did", device},
                                 {"Language", language},
                                 {"x-filever", std::to_string(content_version)}};
  httplib::Client client = ClientOf(*server);
  client.set_read_timeout(60);
  return Received(client.Post("/" + path, headers, body, "application/x-www-form-urlencoded"));
}

Json ServerFixture::Ask(const std::string& path, const Json& body) const {
  return Json::Parse(Post(path, body.Dump()).body);
}

}  // namespace velumen::sample
