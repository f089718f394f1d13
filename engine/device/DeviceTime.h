#pragma once

#include <functional>

#include "engine/Engine.h"
#include "engine/values/DateTime.h"

namespace velumen {

/// Until `Device::UseThisMachine` it starts at a noon, so that tests and walks see the same at any hour.
struct DeviceClock {
  std::function<DateTime()> now = [] {
    return DateTime(2026, 12, 26, 12).AddSeconds(Engine::Get().time.real);
  };
};

/// The device's own date and time of day. What the server decides goes by the server's clock.
inline DateTime DeviceTime() { return Service<DeviceClock>().now(); }

}  // namespace velumen
