#pragma once

#include <string>

#include "app/Options.h"
#include "engine/Engine.h"

namespace velumen {

/// An engine of its own in which one showing or template stands, with the sample account logged in. It opens
/// in the next frame. Throws if there is nothing of the name.
class Workbench : public Living {
 public:
  Workbench(std::string name, const Options& options);
  ~Workbench() { EndLife(); }

  static std::vector<std::string> ShowingNames();
  /// Seconds after which the checks look at a showing.
  static constexpr double kUntilItStands = 2;

  /// Opens it anew, from the templates as they are now.
  void Reload();
  void Play(double seconds);

  /// The errors that were logged so far, one a line.
  const std::string& Errors() const { return errors; }

 private:
  void Open(Object& root) const;

  Engine engine;
  std::string name;
  std::string errors;
};

}  // namespace velumen
