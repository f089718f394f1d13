/*
 * Lays out a card of reward slots, stamps today on it and hands over today's rewards. Play picks
 * the record and the title for the turn's type, loads the pictures and gives a StampCard made from
 * the record to LayOut, which fills the slots one by one. The stamping runs beside Play in started
 * routines, which Play covers with a fixed wait before it opens the window. A slot marked as
 * today's gets its own seal, while a one-day card gets one seal for the whole.
 */
#include "engine/draw/Image.h"
#include "engine/layout/Groups.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/loginbonus/Stagecraft.h"
#include "game/loginbonus/screens/BonusScreen.h"
#include "game/loginbonus/screens/StampCard.h"
#include "game/loginbonus/windows/ItemGetWindow.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {

/// The stamp card: of an event, of a new player's first week ("start dash"), or of one who has come back.
class EventLoginBonus : public BonusScreen {
 public:
  Task Play(Turn turn) override;

 private:
  void LayOut(const StampCard& card, bool has_dash_look);
  void FillSlot(const StampCard& card, const StampCard::Slot& slot, bool has_dash_look);
  Task StampDay(Ref<Object> slot);
  // Takes its arguments by value because it is started and not awaited, and still reads the card
  // after the seal has landed.
  Task StampOnlyDay(StampCard card, std::string date);

  Link<Image> eventLoginBonusBG{this, "eventLoginBonusBG"};
  Link<Image> host{this, "host"};
  Link<Label> title{this, "title"};
  Link<Object> ticket{this, "ticket"};
  Links<Row> item_row{this, "item_row"};
  Links<Object> slots{this, "slot"};
  Link<Object> oneDayObj{this, "oneDayObj"};
  Link<Label> oneDayText{this, "oneDayText"};
  Link<Object> oneDayGetImage{this, "oneDayGetImage"};
  Link<Object> stamper{this, "stamper"};
};

namespace {

const Registered<EventLoginBonus> registered;

/// The record, and the key of its title.
std::pair<EventLoginBonusInfo, const char*> CardOf(const BonusScreen::Turn& turn) {
  const LoginBonusInfo& all = turn.granted;
  switch (turn.type) {
    case LoginBonusType::StartDash:
      return {all.start_dash_login_bonus_info, "HOME_EVENT_LOGIN_BONUS_START_DASH_TITLE"};
    case LoginBonusType::Comeback:
      return {all.comeback_login_bonus_info, "HOME_EVENT_LOGIN_BONUS_COME_BACK_TITLE"};
    case LoginBonusType::ComebackMore:
      return {all.comeback_more_login_bonus_info, "HOME_EVENT_LOGIN_BONUS_COME_BACK_MORE_TITLE"};
    default:
      return {all.event_login_bonus_info.at(turn.card), "HOME_EVENT_LOGIN_BONUS_DEFAULT_TITLE"};
  }
}

/// Each card has one of the title's wizards behind it.
std::string HostOf(int login_bonus_id) {
  // The remainder, 0 to 3, picks the host: id 8 gives 9, id 11 gives 1. The cast keeps the index
  // from being negative.
  constexpr int kHosts[] = {9, 14, 18, 1};
  return "download_wizard_" +
         std::to_string(kHosts[static_cast<unsigned>(login_bonus_id) % std::size(kHosts)]);
}

}  // namespace

Task EventLoginBonus::Play(Turn turn) {
  const auto [bonus, title_key] = CardOf(turn);
  const std::string plain = BonusBackgroundName(bonus.login_bonus_id);
  std::vector<ResourceManager::Entry> pictures{{plain, ResourceManager::FileType::Sprite}};
  // One picture for each day so far, up to max_day: id 8 on day 3 loads login_event_bg_8 and its
  // _1, _2 and _3. The host has to go in last, as pictures.back() is used for it below.
  const int day_pictures = bonus.image_type == 0 ? 0 : std::min(bonus.event_login_day, bonus.max_day);
  for (int day = 1; day <= day_pictures; ++day)
    pictures.push_back({plain + "_" + std::to_string(day), ResourceManager::FileType::Sprite});
  pictures.push_back({HostOf(bonus.login_bonus_id), ResourceManager::FileType::Sprite});
  co_await FilesLoaded(pictures);

  const Ref<ResourceManager> content = ResourceManager::Instance();
  // StampCardBackground picks the name, and can ask through the callback whether there is a
  // picture of that name.
  eventLoginBonusBG->SetSprite(content->GetSpriteDirect(StampCardBackground(
      bonus, [&](const std::string& name) { return static_cast<bool>(content->GetSpriteDirect(name)); })));
  ShowPicture(host, pictures.back().name);
  for (const auto& picture : pictures) content->UnloadResource(picture.name);
  title->SetKey(title_key);
  FadeIn();

  const StampCard card(bonus);
  LayOut(card, bonus.is_start_dash || bonus.is_comeback);
  if (card.is_one_day) Start(StampOnlyDay(card, bonus.day_name.at(0)));
  // Longer than the 1.5 seconds of GetImageAnim, so the seal is down before the window opens.
  co_await Seconds(1.8);
  if (!card.todays_rewards.empty()) {
    co_await ItemGetWindow::Shown(
        Node(), {card.todays_rewards, Localized(title_key), Localized("HOME_EVENT_LOGIN_BONUS_TEXT")});
  }
  co_await TapToClose();
}

void EventLoginBonus::LayOut(const StampCard& card, bool has_dash_look) {
  for (const StampCard::Slot& slot : card.slots) FillSlot(card, slot, has_dash_look);
  item_row[1]->Node().SetActive(!card.is_single_row);
  if (card.is_single_row) item_row[0]->Node().place.SetAnchored({1.3f, -316.9f});
  if (card.is_one_day && !card.is_single_row) {
    item_row[0]->Node().place.SetAnchoredY(-255.2f);
    item_row[1]->Node().place.SetAnchoredY(-379.4f);
  }
  // The spacings are those between papers, and a cell has 24 units of air round its paper.
  constexpr float kAir = 24;
  for (const Ref<Row>& row : item_row) {
    if (card.is_one_day) row->SetSpacing(card.is_single_row ? 24 : 14.7f);
    // Fewer than four slots get 86.7 - 24 = 62.7, more get 50.8 - 24 = 26.8. A card of several
    // days without dates keeps the spacing that its rows came with.
    if (!card.is_one_day && card.is_dated) row->SetSpacing((card.slots.size() < 4 ? 86.7f : 50.8f) - kAir);
  }
}

void EventLoginBonus::FillSlot(const StampCard& card, const StampCard::Slot& slot, bool has_dash_look) {
  constexpr const char* kBoxFrames[] = {"n", "r", "sr", "ssr"};
  const Ref<Object> place = slots[slot.place];
  place->SetActive(true);
  const Ref<PresentItem> item = place->Child("item")->Find<PresentItem>();
  // At rarity 0 the reward itself is shown. From 1 to 4 a box stands in for it, framed n, r, sr or
  // ssr, and 3 and 4 take the rare chest.
  if (slot.box_rarity == 0) {
    ShowAsPicture(item, slot.reward);
  } else {
    item->Init({.icon = slot.box_rarity > 2 ? "chest_rare_shut" : "chest_shut",
                .frame = std::string("item_icon-frame_") + kBoxFrames[slot.box_rarity - 1]},
               -1);
    item->DisableCount();
    item->DontTap();
  }
  constexpr float kFull = 1.2f;
  item->Node().place.SetScale(card.is_single_row ? kFull : kFull * 0.9f);

  const Ref<Object> tag = place->Child("tag");
  tag->SetActive(!card.is_one_day);
  tag->Child("day")->Find<Label>()->SetText(slot.label);
  tag->Find<Image>()->SetSprite(has_dash_look ? (slot.is_reached ? "day_tag_dash_reached" : "day_tag_dash")
                                              : (slot.is_reached ? "day_tag_reached" : "day_tag_plain"));
  // Today's seal is still hidden here, and StampDay brings it down.
  place->Child("stamp")->SetActive(slot.mark == StampCard::Mark::Stamped);
  if (slot.mark == StampCard::Mark::Missed) Instantiate<PresentItemMask>(&item->Node())->Init();
  if (slot.mark == StampCard::Mark::Today) Start(StampDay(place));
}

Task EventLoginBonus::StampDay(Ref<Object> slot) {
  slot->Child("glow")->SetActive(true);
  const Ref<Object> stamp = slot->Child("stamp");
  Start(GetImageAnim(stamp));
  // The seal shows 0.8 seconds after its start, which is this half second and the 0.3 of the
  // descent.
  co_await Seconds(0.5);  // the stamper lands as the seal appears
  const Vec2 down = ticket->place.FromWorld(stamp->place.World()) + Vec2{48, 104};
  const Vec2 up = down + Vec2{40, 90};
  stamper->place.SetAnchored(up);
  stamper->SetActive(true);
  co_await MoveTo(stamper, down, 0.3f).With(Ease::InBack);
  MoveToY(ticket, -6, 0.08f).Relative().Looping(2, Loop::ThereAndBack);
  co_await MoveTo(stamper, up, 0.4f).Delayed(0.1f);
  stamper->SetActive(false);
}

Task EventLoginBonus::StampOnlyDay(StampCard card, std::string date) {
  const std::size_t count = card.slots.size();
  oneDayObj->SetActive(card.is_dated);
  oneDayObj->place.SetAnchored({0.4f, card.is_single_row ? -422.0f : -487.0f});
  oneDayText->SetText(date);
  // Has to be set before GetImageAnim, which takes the present scale as the one to end at. Up to 2
  // slots give 0.62, 3 or 4 give 0.75, more give 1.
  oneDayGetImage->place.SetScale(count <= 2 ? 0.62f : count <= 4 ? 0.75f : 1);
  co_await GetImageAnim(oneDayGetImage);
  for (const StampCard::Slot& slot : card.slots)
    Instantiate<PresentItemMask>(slots[slot.place]->Child("item"))->Init();
}

}  // namespace velumen
