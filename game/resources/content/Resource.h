#pragma once

#include <memory>
#include <string>

#include "engine/assets/Bundle.h"

namespace velumen {

/// One asset that was loaded by name, with the bundle it came in: a figure finds its pictures there. Whoever
/// holds it keeps it, whatever is unloaded meanwhile.
struct Resource : Bundle::Asset {
  Bundle bundle;
};

/// Null: there is no such thing.
using ResourceRef = std::shared_ptr<const Resource>;

}  // namespace velumen
