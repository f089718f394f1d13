#pragma once

#include "game/data/player/daily/LoginOffers.h"
#include "game/loginbonus/anniversary/AnniversaryShow.h"

namespace velumen {

class ILoadingCurtain;
class Image;

/// The second anniversary. On five days the wizards of one country wait behind doors (DoorDays.cpp); on the
/// sixth all parade past (LastDay.cpp). The presents are asked for at the end.
class Anniv2ndLoginBonusController : public AnniversaryShow {
 public:
  struct Wizard {
    int chara;
    int everyday;  ///< his mini character as he arrives
    MissionCharaId Costume() const { return MissionCharaId{377 + chara}; }
  };
  struct Day {
    const char* land;
    std::vector<Wizard> wizards;
  };

 private:
  std::vector<MissionCharaId> Cast() const override;
  void SetUp() override;
  Task Play() override;
  void LiftCommonCurtain(float seconds);

  // ---- Days 1 to 5 ----
  /// None for any other.
  static const Day* DayOf(int login_day);
  void SetUpDoors(const Day& day);
  Task CommonLogoAnimationDefault();
  Task DefaultAnimation(Day day);
  Task DoorCloseAnimation();
  Task DefaultCostumeChange(Ref<Object> door, Wizard wizard);
  Task DefaultAfterAnimation(Day day);
  Task RunIn(BonusActor actor, Vec2 to);

  // ---- Day 6 ----
  static std::vector<MissionCharaId> Parade();
  Task LastDayAnimation();
  Task LastDayAfterAnimation();

  Link<Image> sky{this, "sky"};
  Link<Image> commonCurtain{this, "commonCurtain"};
  Link<Object> beforeDayRect{this, "beforeDayRect"};
  Link<Object> actors{this, "actors"};
  Link<Image> house{this, "house"};
  TemplateLink doorPrefab{this, "door"};
  Link<CanvasGroup> tapDoorGroup{this, "tapDoorGroup"};
  Link<Object> lastDayRect{this, "lastDayRect"};
  Link<Object> farStrip{this, "farStrip"};
  Link<Object> nearStrip{this, "nearStrip"};
  Link<Object> allCharaParent{this, "allCharaParent"};
  Link<Object> lastDayAfterRect{this, "lastDayAfterRect"};
  Link<Object> thanksEffect{this, "thanksEffect"};
  Link<ILoadingCurtain> redCurtain{this, "redCurtain"};

  const Anniv2ndLoginBonusInfo info = DataManager::login_offers().anniv_2nd_logbo_info;
  std::vector<Ref<Object>> doors;
  std::vector<int> shut_doors;
  int tapped_door = -1;  // the first since it was last set back
};

}  // namespace velumen
