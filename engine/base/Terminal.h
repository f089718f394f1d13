#pragma once

namespace velumen::log {

/// Whether plain messages are printed too, as they are until this says otherwise. Warnings and errors always
/// are, and listeners hear everything.
void PrintMessages(bool on);

}  // namespace velumen::log
