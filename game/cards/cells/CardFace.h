#pragma once

#include <optional>
#include <string_view>

#include "engine/templates/Link.h"
#include "engine/values/Format.h"
#include "game/data/Ids.h"
#include "game/data/filters/SortKinds.h"
#include "game/ui/widgets/CornerMarks.h"

namespace velumen {

class Image;
class Label;
struct CardCopy;

/// What a held card is used for.
struct CardRoles {
  bool home = false, lent = false, favorite = false, locked = false, phonograph = false;

  /// All but the voice player, which not every list tells.
  static CardRoles Of(const CardCopy& card);
};

/// What the current event and limit breaks add to a card.
struct CardBadges {
  bool event = false;
  bool preparation = false;  ///< the event has not begun; shown in place of `event`
  bool event_mask = false;   ///< the bonus does not count
  int limit_break_count = 0;

  static CardBadges Of(CardId id, int limit_break_count);
};

/// A small partner card with all the marks that a list can put on it. Every cell of cards is made round one.
/// Where it needs another shape, the template hangs the same parts in another way, and leaves out the marks
/// that are never asked for; `painted="true"` shows the large painting in place of the icon.
///
///     <Object name="face" with="CardFace" painted="true" attributeIcons="…"><Image name="icon" … />…
class CardFace : public Component {
 public:
  /// With its attribute, and without the marks of the card before.
  void Show(CardId id);
  /// An empty place, with the text of that key.
  void ShowEmpty(std::string_view key = {});

  /// What stands at its foot.
  void SetText(const std::string& text);
  void SetLevel(int level) { SetText(Format("Lv.{0}", level)); }
  /// In place of the level.
  void SetBonus(SortBonus bonus, int value);
  /// That bonus, or for `none` the level.
  void SetValue(const CardCopy& card, SortBonus bonus);
  void SetRoles(CardRoles roles);
  void SetBadges(CardBadges badges);
  static std::vector<CornerMarks::Mark> MarksOf(CardBadges badges);
  /// A word across the card, by its key; empty for none.
  void SetState(std::string_view key);
  void SetMask(bool on) { mask->SetActive(on); }
  void SetBanned(bool on) { ban->SetActive(on); }
  void SetChosen(bool on) { chosen->SetActive(on); }
  /// Its place among several that are chosen.
  void SetNumber(std::optional<int> number);

 private:
  void Clear(bool is_card);

  Link<Image> icon{this, "icon"};
  OptionalLink<Object> empty{this, "empty"};
  Link<Image> attribute{this, "attribute"};
  Link<Label> value{this, "value"};
  Link<Object> mask{this, "mask"};
  Link<Object> ban{this, "ban"};
  Link<Object> state{this, "state"};
  Link<Label> state_text{this, "stateText"};
  OptionalLink<Object> chosen{this, "chosen"};
  OptionalLink<Object> numbered{this, "numbered"};
  OptionalLink<Label> number_text{this, "number"};
  OptionalLink<CornerMarks> role_marks{this, "roles"};
  Link<CornerMarks> badge_marks{this, "badges"};
  PictureList attributeIcons{this, "attributeIcons"};
  PictureList roleIcons{this, "roleIcons"};
  Setting<bool> painted{this, "painted"};
};

}  // namespace velumen
