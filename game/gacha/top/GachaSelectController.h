/*
 * Declares the window that ties background, buttons and carousel together around one selected
 * draw. Init has to come first, since it fills the list of ids and selects a draw. The parts do
 * not know of each other: the carousel reports a choice by its event, and this class passes the id
 * on to the rest. The Open methods for pages, list and shop are reached through the Operations, by
 * name.
 */
#pragma once

#include "game/data/tables/shops/GachaTables.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class GachaBannerAnimation;
class GachaButtons;
class GachaCarousel;
class Image;
class Label;

/// The top screen of the draws: the chosen one large, with its buttons, and all others in a row below.
class GachaSelectController : public QxWindow {
 public:
  /// Opens at that draw, or at the first if it is not shown.
  void Init(GachaId wanted);
  void Close();

 private:
  void JumpTo(GachaId id);
  void OpenGacha(GachaId id);
  void ShowPeriod(const GachaTable::Info& gacha);
  void FadeInAnimation();
  void SetPremiumStoneObj();
  void ArrowsAnimation();
  void OpenGachaInfo();
  void OpenStepGachaInfo();
  void OpenGachaList();
  void OpenExchangeShop();

  // Shares its name with the link of gachaButtons below, so both mean the object "offer" and
  // hiding it hides the buttons too.
  Link<Object> offer{this, "offer"};
  Link<Object> nothing{this, "emptyLine"};
  Link<GachaBannerAnimation> gachaBannerAnimation{this, "background"};
  Link<Object> sentaku_particle{this, "air"};
  Link<Image> text1_img{this, "logo"};
  Link<Image> text2_img{this, "textBanner"};
  Link<CanvasGroup> date{this, "period"};
  Link<Label> kaisai_date{this, "periodText"};
  Link<CanvasGroup> item_cost_view_canvas{this, "costView"};
  Link<Object> gachaInfoButton{this, "info"};
  Link<Object> premium_stone_parent{this, "bonus"};
  Link<Image> premium_stone_icon{this, "bonusIcon"};
  Link<Label> premium_stone_count{this, "bonusCount"};
  Link<GachaButtons> gachaButtons{this, "offer"};
  Link<GachaCarousel> carousel{this, "carousel"};
  Links<Object> arrows{this, "arrow"};
  Link<Object> gachaListParent{this, "topWindows"};
  Operation info{this, "OpenGachaInfo", &GachaSelectController::OpenGachaInfo};
  Operation step_info{this, "OpenStepGachaInfo", &GachaSelectController::OpenStepGachaInfo};
  Operation list{this, "OpenGachaList", &GachaSelectController::OpenGachaList};
  Operation exchange{this, "OpenExchangeShop", &GachaSelectController::OpenExchangeShop};

  // In the order of the carousel: an index here is a position there.
  std::vector<GachaId> actual_gacha_ids;
  // Stays -1 until OpenGacha has run, which it does not if there are no draws.
  GachaId selected_gachaid{-1};
  Tween texts_coming;
};

}  // namespace velumen
