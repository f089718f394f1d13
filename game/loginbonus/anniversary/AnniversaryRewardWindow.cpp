#include "game/loginbonus/anniversary/AnniversaryRewardWindow.h"

#include <algorithm>

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/data/RewardDisplay.h"
#include "game/loginbonus/Stagecraft.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {
namespace {

const Registered<AnniversaryRewardWindow> registered;

constexpr int kMostPrizes = 3;
constexpr float kPrizeX[kMostPrizes][kMostPrizes] = {{0}, {-124, 134.5f}, {-214, 1.5f, 210}};
constexpr float textBoxSizeH[kMostPrizes] = {225, 245, 295};
constexpr float kPrizePause = 0.17f;

}  // namespace

Task AnniversaryRewardWindow::Show(Content content) {
  std::vector<RewardInfo> rewards;
  std::string names;
  for (const RewardGroup& group : content.rewards) {
    if (group.info.empty() || rewards.size() == kMostPrizes) continue;
    rewards.push_back(group.info[0]);
    names += Format("{0} × {1:#,0}\n", DataManager::GetRewardInfoNameDesc(group.info[0]).name,
                    group.info[0].count);
  }
  const int count = std::ssize(rewards);
  header->SetText(content.header);
  itemDescriptionText->SetText(content.text.empty() ? names + Localized("RECEIVE_PRESENT_MESSAGE")
                                                    : content.text);
  textBox->place.SetHeight(
      textBoxSizeH[std::clamp(itemDescriptionText->LineCount() - 2, 0, kMostPrizes - 1)]);
  FadeTo(Node().Find<CanvasGroup>(), 1, 0.1f);

  for (int at = 0; at < count; ++at) {
    co_await Seconds(kPrizePause);
    const Ref<Object> stand = prize.Make(row);
    stand->place.SetAnchoredX(kPrizeX[count - 1][at]);
    stand->place.SetScale(0);
    ShowAsPicture(stand->FindBelow<PresentItem>(), rewards[at]);
    ScaleTo(stand, {1, 1}, 0.5f).With(Ease::OutBack);
    AudioManager::Instance()->PlaySe("item_get_se");
  }
  co_await Seconds(count * kPrizePause + 0.25f);
  closeButton->Node().SetActive(true);
  co_await NextClick(closeButton);
  AudioManager::Instance()->PlaySe(CommonSE::tap);
}

}  // namespace velumen
