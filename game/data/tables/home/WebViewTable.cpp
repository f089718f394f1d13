/*
 * Maps the page name in column 2 to the new name in column 3, so that callers can pass any name
 * through `Remane`; one without a row comes back unchanged.
 */
#include "game/data/tables/home/WebViewTable.h"

namespace velumen {
namespace {

const RegisterTable<WebViewTable> registered;

}  // namespace

void WebViewTable::Read(const CSV& csv) {
  new_names.Read(csv.Enabled(1), KeyAt{2}, Repeated::Refused,
                 [](SingleRow row) { return row[3].As<std::string>(); });
}

std::string WebViewTable::Remane(std::string_view html_name) const {
  const std::string* renamed = new_names.Find(html_name);
  return renamed ? *renamed : std::string(html_name);
}

}  // namespace velumen
