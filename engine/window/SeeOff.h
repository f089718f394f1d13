#pragma once

namespace velumen {

/// The program closes. That is a pause, too: what its screens have yet to tell the server leaves now. Comes
/// back when the server has answered, or after so many seconds.
void SeeOff(double longest = 2);

}  // namespace velumen
