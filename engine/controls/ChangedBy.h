#pragma once

namespace velumen {

/// Who changed a control's value. A sound or a request is as a rule for the finger alone.
enum class ChangedBy { Code, Finger };

}  // namespace velumen
