/*
 * Shows a day's rewards as a row of prizes with a text, and returns once the player has tapped the
 * close button. Show first gathers the names and fits the text box, then lets the prizes spring up
 * at the places that StandOf gives, and offers the button after them. The window is left standing
 * for its caller to remove.
 */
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

constexpr float textBoxSizeH[] = {225, 245, 295};
constexpr float kPrizePause = 0.17f;

struct Stand {
  float x, scale;
};

/// Up to three have places of their own; more share the row, and are smaller.
Stand StandOf(int prize, int count) {
  // Row count - 1 holds the places for that many prizes, so count must be at least 1. Four prizes
  // get a pitch of 848 / 5 = 169.6: they stand from -254.4 to 254.4, at a scale of 0.8.
  constexpr float kPlaces[][3] = {{0}, {-124, 134.5f}, {-214, 1.5f, 210}}, kHalfRow = 424, kPitch = 212;
  if (count <= std::ssize(kPlaces)) return {kPlaces[count - 1][prize], 1};
  const float pitch = 2 * kHalfRow / (count + 1);
  return {pitch * (prize + 1) - kHalfRow, pitch / kPitch};
}

}  // namespace

Task AnniversaryRewardWindow::Show(Content content) {
  std::vector<RewardInfo> rewards;
  std::string names;
  for (const RewardGroup& group : content.rewards) {
    // A group without rewards takes no place in the row, so `count` can be smaller than the number
    // of groups.
    if (group.info.empty()) continue;
    const RewardInfo& reward = rewards.emplace_back(group.info[0]);
    const std::string name = content.has_plain_stones ? NameWithPlainStones(reward)
                                                      : DataManager::GetRewardInfoNameDesc(reward).name;
    names += Format("{0} × {1:#,0}\n", name, reward.count);
  }
  const int count = std::ssize(rewards);
  header->SetText(content.header);
  itemDescriptionText->SetText(content.text.empty() ? names + Localized("RECEIVE_PRESENT_MESSAGE")
                                                    : content.text);
  // Up to two lines of text give a height of 225, three give 245, four or more 295.
  textBox->place.SetHeight(textBoxSizeH[std::clamp(itemDescriptionText->LineCount() - 2, 0, 2)]);
  FadeTo(Node().Find<CanvasGroup>(), 1, 0.1f);

  for (int at = 0; at < count; ++at) {
    co_await Seconds(kPrizePause);
    const Ref<Object> stand = prize.Make(row);
    const auto [x, scale] = StandOf(at, count);
    stand->place.SetAnchoredX(x);
    stand->place.SetScale(0);
    ShowAsPicture(stand->FindBelow<PresentItem>(), rewards[at]);
    ScaleTo(stand, {scale, scale}, 0.5f).With(Ease::OutBack);
    AudioManager::Instance()->PlaySe("item_get_se");
  }
  // After three prizes this waits 0.76 seconds. With none the loop above is skipped, and the
  // button comes after 0.25.
  co_await Seconds(count * kPrizePause + 0.25f);
  closeButton->Node().SetActive(true);
  co_await NextClick(closeButton);
  AudioManager::Instance()->PlaySe(CommonSE::tap);
}

}  // namespace velumen
