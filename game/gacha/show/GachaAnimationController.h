#pragma once

#include "engine/objects/SingletonComponent.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/Ids.h"
#include "game/gacha/rules/ShowPatterns.h"

namespace velumen {

class GachaCardAnimation;
class GachaElevatorAnimationController;
class GachaItemShopBuyAnimation;
class GachaRareAnimationController;
class GachaStage;
class GachaTextController;
class SelectGachaController;

/// The scene "GachaAnimation": it presents the cards that the player has just got, one after another. They
/// are those of a draw, the one that he chooses of a select draw, or those of a purchase.
class GachaAnimationController : public SingletonComponent<GachaAnimationController> {
 public:
  /// Before it starts: presents these in place of any others, and then takes itself away.
  void PresentOverScene(std::vector<CardId> cards, Callback<> done);
  void OnStart() override { Start(Run()); }

 private:
  enum class Mode { Draw, Select, SelectFromTitle, EffectOnly };

  Routine Run();
  void TakeCards();
  Routine LoadTablesAnew();
  Routine Preload();
  Routine Opening();
  Routine PresentCard(std::size_t place);
  Routine Ending();
  void ShowAct(const Component* act);

  Ref<GachaStage> stage;
  Link<Object> view{this, "view"};
  Link<GachaElevatorAnimationController> gachaElevatorAnimationController{this, "lift"};
  Link<GachaItemShopBuyAnimation> gachaItemShopBuyAnimation{this, "purchase"};
  Link<GachaRareAnimationController> gachaRareAnimationController{this, "crystalAct"};
  Link<GachaTextController> gachaTextController{this, "line"};
  Link<GachaCardAnimation> gachaCardAnimation{this, "cardAct"};
  Link<SelectGachaController> selectGachaController{this, "choice"};

  Mode mode = Mode::Draw;
  std::vector<CardId> cardIdList;
  ShowPatterns patterns;
  /// What had to be fetched does not stay behind.
  std::vector<std::string> cardMovieList, cardEffectList;
  std::optional<Callback<>> gachaAnimationEffectCallback;
};

}  // namespace velumen
