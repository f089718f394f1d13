#pragma once

#include <string>

namespace velumen {

namespace sample {
class Server;
}

/// Where the client's items, cards and mini characters differ from what the server holds for this device's
/// account, a line each. Empty if the books agree. Locks and hearts are left out: they may wait on the
/// device.
///
///     EXPECT_EQ(BooksDisagree(server), "");
std::string BooksDisagree(const sample::Server& server);

}  // namespace velumen
