/*
 * Registers a sample scene that opens the page window on the privacy policy.
 */
#include "engine/templates/Showing.h"
#include "game/core/start/ServerList.h"
#include "game/ui/web/TransactionWebViewController.h"

namespace velumen {
namespace {

const Showing page("TransactionWebViewController", [](Object& stage) {
  Instantiate<TransactionWebViewController>(&stage)->Init(
      Util::GetURLFromHTMLName("oshirase/privacy_policy"));
});

}  // namespace
}  // namespace velumen
