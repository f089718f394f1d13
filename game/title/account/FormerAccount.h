#pragma once

namespace velumen {

/// The last step of every take-over. The request's record has stored the new ids and wiped the progress; this
/// drops the list filters, the marks of what is new, and the names and the binding.
void ForgetFormerAccount();

}  // namespace velumen
