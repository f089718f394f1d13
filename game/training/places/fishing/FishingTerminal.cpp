/*
 * Draws the run's fish in the panel. Build starts two endless movements; Show reads everything
 * from the run, keeps nothing of it and must be called again after each change.
 */
#include "game/training/places/fishing/FishingTerminal.h"

#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiScreenUtil.h"

namespace velumen::Ikusei {

namespace {

const Registered<FishingTerminal> registered;

/// By `FishingFishSizeType`.
constexpr std::pair<const char*, float> kFishSizes[] = {
    {"SMALL", 0.5f}, {"MIDDLE", 0.7f}, {"BIG", 0.9f}, {"OVER", 1.05f}};

}  // namespace

std::string PictureOf(FishingFishType fish) {
  return fish == FishingFishType::None   ? ""
         : fish == FishingFishType::Gold ? "river_fish_gold"
                                         : "river_fish_plain";
}

void FishingTerminal::Build() {
  // One way takes 3 seconds here and 1.3 below, so fish and tackle do not sway in step.
  MoveToX(&fishImage->Node(), 12, 3).Relative().With(Ease::InOutSine).Looping(-1, Loop::ThereAndBack);
  MoveToY(tackle, 6, 1.3f).Relative().With(Ease::InOutSine).Looping(-1, Loop::ThereAndBack);
}

void FishingTerminal::Show(const FishingDataManager& run) {
  const FishingFishSizeType size = run.GetFishSize();
  // Small is 1 and the table starts at 0, so Big, 3, takes the third row.
  const auto& [word, scale] = kFishSizes[ToInt(size) - 1];
  fishImage->SetSprite(PictureOf(run.FishType()));
  fishImage->Node().place.SetScale(scale);
  sizeText->SetText(Localized(Format("IKUSEI_SPECIAL_COMMAND_FISHING_TERMINAL_SIZE_{0}_TEXT", word)) +
                    (size == FishingFishSizeType::Oversize
                         ? ""
                         : Localized("IKUSEI_SPECIAL_COMMAND_FISHING_TERMINAL_SIZE_TEXT_APPEND")));

  const std::vector<ParamType> components = run.GetFishComponentList();
  for (std::size_t i = 0; i < paramImage.size(); ++i) {
    // Shares beyond the last image are not drawn, though they count in the size.
    paramImage[i]->Node().SetActive(i < components.size());
    if (i < components.size()) paramImage[i]->SetSprite(IkuseiUtil::LessonPicture("lesson_", components[i]));
  }

  const int chance = run.GetFishingSuccessProb();
  // Each comparison that holds adds 1: a chance of 55 gives 1, 95 gives 3, and exactly 40 gives 0.
  probBaseImage->SetSprite(Format("river_lily_{0}", (chance > 40) + (chance > 60) + (chance > 90)));
  probText->SetText(Format("{0}%", chance));
}

}  // namespace velumen::Ikusei
