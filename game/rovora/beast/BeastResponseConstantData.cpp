/*
 * Holds one row for each reaction and answers questions about it by motion name or by state. The
 * view goes from a name to a state and from there to the row, then plays what the row lists. The
 * remaining functions turn a beast's size and height classes into a picture suffix, positions and
 * a shadow scale.
 */
#include "game/rovora/beast/BeastResponseConstantData.h"

#include "game/data/tables/Search.h"

namespace velumen {
namespace BeastResponseConstantData {

// Built on the first call and kept until the program ends, so the span and references into it stay
// valid. The columns follow the fields of `Reaction`. In a move, {1, false, 70, 0.2f} is one hop
// of 70 units, 0.2 s up and 0.2 s down.
std::span<const Reaction> Reactions() {
  using enum AnimationState;
  // clang-format off
  static const Reaction all[] = {
      {Question, "rovora_beast_reaction_question", "fureai_reaction_question_in", "",
       "rovora_beast_reaction_question_se", {0.2f}, {}, {}},
      {Surprise, "rovora_beast_reaction_surprise", "fureai_reaction_surprise_in", "",
       "rovora_beast_reaction_surprise_se", {0.2f}, {1, false, 70, 0.2f, Ease::OutQuad}, {}},
      {NoComment, "rovora_beast_reaction_nocomment", "fureai_reaction_nocomment_in", "",
       "rovora_beast_reaction_nocomment_se", {0.5f, 1.3f, 2.1f}, {}, {}},
      {Cloudy, "rovora_beast_reaction_cloudy", "fureai_reaction_cloudy_in", "",
       "rovora_beast_reaction_cloudy_se", {0.2f}, {0, true, 20, 0.1f}, {}},
      {Sweat, "rovora_beast_reaction_sweat", "", "rovora_beast_effect_sweat_{0}",
       "rovora_beast_reaction_sweat_se", {0, 0.18f, 0.38f}, {1, false, 50, 0.2f}, {{-52, 108}, {-65, 46}, {-65, 1}}},
      {Music, "rovora_beast_reaction_music", "fureai_reaction_music_in", "",
       "rovora_beast_reaction_music_se", {0.2f}, {1, false, 50, 0.2f}, {}},
      {Heart, "rovora_beast_reaction_heart", "fureai_reaction_heart_in", "",
       "rovora_beast_reaction_heart_se", {0.2f}, {2, false, 50, 0.2f}, {}},
      {ManyHearts, "rovora_beast_reaction_manyhearts", "fureai_reaction_manyheart_in", "rovora_beast_effect_manyhearts_{0}",
       "rovora_beast_reaction_manyhearts", {0.2f}, {3, false, 50, 0.3f, Ease::OutQuad}, {{-56, 100}, {-60, 35}, {-60, -11}}},
      {Enjoy, "rovora_beast_reaction_enjoy", "", "rovora_beast_effect_enjoy_{0}",
       "rovora_beast_reaction_enjoy_se", {0, 0.6f}, {2, false, 50, 0.3f, Ease::OutQuad}, {{-53, 130}, {-57, 62}, {-57, 16}}},
      {Glitter, "rovora_beast_reaction_glitter", "", "rovora_beast_effect_glitter_{0}",
       "rovora_beast_reaction_glitter_se", {0}, {}, {{-40, 88}, {-56, 20}, {-56, -25}}},
      {Idle, "idle", "", "", "", {}, {}, {}},
      {Out, "out", "", "", "", {}, {}, {}},
  };
  // clang-format on
  return all;
}

AnimationState ConvertAnimationState(std::string_view motion_name) {
  if (motion_name == "rovora_beast_reaction_menyhearts")
    return AnimationState::ManyHearts;  // as some tables spell it
  // The comparison is exact, which is why the other spelling is caught before it.
  return FirstWhere(Reactions(), Is(&Reaction::motion, std::string(motion_name))).state;
}

// Searches by state instead of using it as an index, so the rows may stand in any order.
const Reaction& ReactionOf(AnimationState state) {
  return FirstWhere(Reactions(), Is(&Reaction::state, state));
}

std::string GetBeastEffectPrefabSizeName(BeastEffectSize size) {
  // Other sizes give an empty name, and the picture's name then ends in its underscore.
  return size == BeastEffectSize::Large ? "l" : size == BeastEffectSize::Medium ? "m" : "";
}

Vec2 GetBeastResponsePosition(AnimationState state, BeastEffectHeightType height) {
  // Keeps the index below within the three places: `High` has to be 1 and `Low` 3. `Sweat` on a
  // high beast takes place 0, {-52, 108}.
  if (height < BeastEffectHeightType::High || height > BeastEffectHeightType::Low) return {};
  return ReactionOf(state).effect_places[ToInt(height) - 1];
}

float GetBeastBalloonResponsePosY(BeastEffectHeightType height) {
  // High gives 135, low -40, and everything else 31.
  return height == BeastEffectHeightType::High ? 135 : height == BeastEffectHeightType::Low ? -40 : 31;
}

Vec2 GetBeastShadowSize(BeastShadowSize size) {
  if (size == BeastShadowSize::Large) return {1, 1};
  // Only the width shrinks, to a half for the two smallest classes and to three quarters
  // otherwise.
  return {size == BeastShadowSize::Small || size == BeastShadowSize::Minimum ? 0.5f : 0.75f, 1};
}

}  // namespace BeastResponseConstantData

}  // namespace velumen
