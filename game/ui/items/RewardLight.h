#pragma once

#include <string>

#include "engine/templates/Link.h"
#include "game/data/RewardInfo.h"

namespace velumen {

class Label;
class PresentItem;

/// One reward as an event: it springs up large in its own light, with its name and count below.
///
///     <RewardLight name="prize"/>        prize->Show(reward);
class RewardLight : public Component {
 public:
  /// `name` in place of its own, if it is given.
  void Show(const RewardInfo& reward, std::string name = {});
  /// For a prize that is no reward cell: the cell is hidden, and what stands inside the tag is in the light.
  void ShowOwn(std::string name);

 private:
  void SpringUp();

  Link<Object> stand{this, "stand"};
  Link<PresentItem> item{this, "item"};
  Link<Label> caption{this, "caption"};
};

}  // namespace velumen
