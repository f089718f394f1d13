// The three screens that only hand something over.

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/loginbonus/Stagecraft.h"
#include "game/loginbonus/screens/BonusScreen.h"
#include "game/loginbonus/windows/ItemGetWindow.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/items/RewardLight.h"

namespace velumen {
namespace {

Called BackgroundLoaded(const std::string& name) {
  return FilesLoaded({{name, ResourceManager::FileType::Sprite}});
}

}  // namespace

/// Three chests. Whichever is tapped holds what the server has given.
class SelectLoginBonus : public BonusScreen {
 public:
  // The tap handler and this coroutine meet only in is_picked. The window shows the first entry of
  // event_login_reward_info, which therefore must exist.
  Task Play(Turn turn) override {
    const EventLoginBonusInfo& bonus = turn.granted.select_login_bonus_info;
    const std::string background = BonusBackgroundName(bonus.login_bonus_id);
    co_await BackgroundLoaded(background);
    ShowPicture(bg, background);
    ResourceManager::Instance()->UnloadResource(background);
    co_await FadeIn();
    // The chests are enabled once the fade has ended, and OnClickTreasureBoxButton shuts them off
    // again at the first tap, which also ends the wait below.
    treasureBoxes->SetInteractable(true);
    co_await Until([this] { return is_picked; });
    co_await OpenTreasureBox();
    co_await ItemGetWindow::Shown(
        Node(), {bonus.event_login_reward_info.at(0), Localized("HOME_SELECT_LOGIN_BONUS_ITEM_GET_TITLE"),
                 Localized("HOME_SELECT_LOGIN_BONUS_ITEM_GET_TEXT")});
    co_await TapToClose();
  }

 private:
  void OnClickTreasureBoxButton() {
    treasureBoxes->SetInteractable(false);
    question->SetActive(false);
    is_picked = true;
  }

  Task OpenTreasureBox() {
    opening->SetActive(true);
    chest->Node().place.SetAngle(-4);
    // Ten swings of 0.1 seconds between -4 and 4, a second in all. An even number ends at -4,
    // which is why the angle is set to 0 afterwards.
    co_await SpinTo(&chest->Node(), 4, 0.1f).Looping(10, Loop::ThereAndBack);
    AudioManager::Instance()->PlaySe("treasure_get_se");
    chest->Node().place.SetAngle(0);
    chest->SetSprite("chest_rare_open");
    SetOff(burst);
    // Not awaited: the light grows in the first 0.4 of the 2 seconds in which it turns, and the
    // turn alone holds the scene open.
    ScaleTo(light, {1, 1}, 0.4f).With(Ease::OutBack);
    co_await SpinTo(light, -40, 2).With(Ease::Linear);
    opening->SetActive(false);
  }

  Link<Image> bg{this, "bg"};
  Link<CanvasGroup> treasureBoxes{this, "treasureBoxes"};
  Link<Object> question{this, "question"};
  Link<Object> opening{this, "opening"};
  Link<Object> light{this, "light"};
  Link<Image> chest{this, "chest"};
  Link<Object> burst{this, "burst"};
  Operation pick{this, "Pick", &SelectLoginBonus::OnClickTreasureBoxButton};
  // Never set back, so a screen serves for one choice.
  bool is_picked = false;
};

/// A new player's presents in a row, and one seal.
class WelcomeLoginBonus : public BonusScreen {
 public:
  // Each present gets a cell of its own, and the cells are scaled together through their parent. A
  // single window then lists them all.
  Task Play(Turn turn) override {
    constexpr int kBackground = 10;
    constexpr float kCellsInRow = 4.6f;
    const std::vector<RewardInfo>& rewards = turn.granted.welcome_login_reward_info;
    const std::string bgName = BonusBackgroundName(kBackground);
    co_await BackgroundLoaded(bgName);
    ShowPicture(backgroundImg, bgName);
    backgroundImg->SetColor({1, 1, 1, 1});
    ResourceManager::Instance()->UnloadResource(bgName);
    for (const RewardInfo& reward : rewards) {
      const Ref<PresentItem> cell = Instantiate<PresentItem>(itemParent);
      ShowAsPicture(cell, reward);
      cell->DisableCount();
    }
    // Fits the row to its width: 5 presents give 4.6 / 5 = 0.92. The divisor is at least 3.4, so
    // three or fewer give about 1.35, and an empty list does not divide by zero.
    itemParent->place.SetScale(kCellsInRow / std::max<float>(rewards.size(), 3.4f));
    Start(GetImageAnim(stampImg));
    co_await RealSeconds(1.8);
    co_await ItemGetWindow::Shown(Node(), {rewards, Localized("HOME_WELCOME_LOGIN_BONUS_ITEM_GET_TITLE"),
                                           Localized("HOME_WELCOME_LOGIN_BONUS_ITEM_GET_TEXT")});
    co_await TapToClose();
  }

 private:
  Link<Image> backgroundImg{this, "backgroundImg"};
  Link<Object> itemParent{this, "itemParent"};
  Link<Object> stampImg{this, "stampImg"};
};

/// A round number of days: a window over home.
class SpecialLoginBonus : public BonusScreen {
 public:
  Task Play(Turn turn) override {
    // Held at 0 or more, so that to_string gives no minus sign, for which the loop would ask a
    // sprite too.
    const int days = std::max(turn.granted.special_login_day, 0);
    const RewardInfo& reward = turn.granted.special_login_reward_info;
    int place = 0;
    for (const char figure : std::to_string(days)) {
      const Ref<Image> image = digit.Make<Image>(DayNumberRect);
      image->SetSprite(std::string("digit_big_") + figure);
      // Keeps the figures in reading order among their siblings: 100 days put 1, 0 and 0 at places
      // 0, 1 and 2.
      image->Node().SetSiblingIndex(place++);
    }
    const std::string name = NameWithPlainStones(reward);
    description->SetText(Localized("HOME_SPECIAL_LOGIN_BONUS_ITEM_GET_TEXT", days, name, reward.count));
    window->Open();
    light->Show(reward, name);
    co_await Seconds(1.1);
    co_await TapToClose();
  }

  Task Close() override {
    // Takes the place of the base's fade. The window's callback becomes something to wait for, so
    // the caller goes on only when the window reports that it has closed.
    co_await Called([this](Callback<> closed) { window->Close(closed); });
  }

 private:
  Link<QxWindow> window{this, "window"};
  Link<Object> DayNumberRect{this, "DayNumberRect"};
  TemplateLink digit{this, "digit"};
  Link<RewardLight> light{this, "light"};
  Link<Label> description{this, "description"};
};

namespace {
const Registered<SelectLoginBonus, WelcomeLoginBonus, SpecialLoginBonus> registered;
}

}  // namespace velumen
