#pragma once

namespace velumen {

/// Opens the publisher's support site in the system's browser, for this player. The site wants to know how
/// much they have spent, so the server is asked first; if that fails, nothing opens.
void OpenSupportPage();

}  // namespace velumen
