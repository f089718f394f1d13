#pragma once

#include "engine/objects/Ref.h"

namespace velumen {

class Object;

/// Keeps touches and the back key off the scene and its windows for as long as it exists: to the end of a
/// routine's scope, however the routine ends, or as a `std::optional` member until it is reset or its owner
/// goes. Notices and dialogs lie above it and can still be answered.
///
///     const TouchBlock block;
///     co_await PlayFanfare();
class [[nodiscard]] TouchBlock {
 public:
  TouchBlock();
  TouchBlock(const TouchBlock&) = delete;
  TouchBlock& operator=(const TouchBlock&) = delete;
  ~TouchBlock();

 private:
  Ref<Object> cover;
};

}  // namespace velumen
