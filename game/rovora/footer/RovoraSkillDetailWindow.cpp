/*
 * Makes one row for each skill whose value is above zero, hides the notice for an empty list as
 * soon as one row exists, and then presents the window.
 */
#include "game/rovora/footer/RovoraSkillDetailWindow.h"

#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

const Registered<RovoraSkillDetailWindow> registered;

}  // namespace

void RovoraSkillDetailWindow::Init(const std::vector<int>& values) {
  // Types count from 1, values and sprites from 0: values[0] belongs to type 1, with the text
  // CLIMB_SKILL_1.
  for (int type = 1; type <= std::ssize(values); ++type) {
    const int value = values[type - 1];
    if (value <= 0) continue;
    const Ref<Object> row = panel.Make(skillPanels);
    row->Child("skillIcon")->Find<Image>()->SetSprite(skillIconSprites.at(type - 1));
    row->Child("titleText")->Find<Label>()->SetText(LocalizedGroup("CLIMB_SKILL_{0}", type));
    row->Child("percentText")->Find<Label>()->SetText(Format("{0}%", value));
    row->Child("detailText")
        ->Find<Label>()
        ->SetText(Format(LocalizedGroup("CLIMB_SKILL_ABOUT_{0}", type), value));
    noSkillText->SetActive(false);
  }
  Present();
}

}  // namespace velumen
