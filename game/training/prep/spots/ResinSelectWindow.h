#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "engine/time/Tween.h"
#include "game/training/prep/spots/Spots.h"

namespace velumen {

class Image;
class QxTabButton;
class RecommendSpotSet;
class ResinBanner;
class ResinIcon;
class ScrollView;
class SwipeArea;

/// Chooses the training spot (resin): one country at a time, as pins on the map and as a list. A second tap
/// on the selected spot is as good as OK.
class ResinSelectWindow : public Component {
 public:
  struct Ways {
    Callback<ResinId> openPartnerScreen;
    Callback<> backScreen;
    /// The pins stand, after it was opened.
    Callback<> finishSpotAnimCallback;
    /// OK on another spot than that of the open run.
    Callback<> askAboutOpenRun;
  };
  void Init(Ways ways);
  /// When it is shown again.
  void ReOpenSpot();

  // ---- For the tutorials ----
  Ref<Object> GetOkButton() const { return okButton; }
  /// Its banner and its pin; none of a spot that is not listed.
  std::vector<Ref<Object>> GetSelectedResin(ResinId targetResinId) const;
  void FixResinBannerScroll(ResinId targetResinId);

  Spots::CountryTabType selectedCountry = Spots::CountryTabType::NotSelected;
  ResinId selectedResinId = ResinId::none;

 private:
  void RedrawSpot(bool reopen);
  void UpdateDrawCountryTabMark();
  void OnTab(int tab) { ChangeCountryTab(Spots::CountryTabType{tab}, {}); }
  void OnClickArrow(int step);
  void ChangeCountryTab(Spots::CountryTabType nextTab, Callback<> animationCallback);
  void Fill(const std::vector<ResinId>& resinIds);
  /// Gives how long it takes.
  float FadeSpotsIn();
  void SetEventBG(const std::string& fileName);
  void FadeEventBG(bool in);
  void OnTapResin(ResinId id, bool is_on_map);
  void OpenDetail(ResinId id);
  void OkTrainingButton();
  void Back() { ways.backScreen(); }
  Routine FinishedMapAnimation();

  Link<Image> bgImage{this, "bgImage"}, eventBgImage{this, "eventBgImage"};
  Link<SwipeArea> mapArea{this, "mapArea"};
  Links<QxTabButton> countryTabButtons{this, "countryTab"};
  Links<Object> arrows{this, "arrow"};
  Link<Object> okButton{this, "okButton"}, ground{this, "ground"}, resinIconParent{this, "resinIconParent"};
  Link<ScrollView> bannerScrollRect{this, "banners"};
  Link<Object> resinBannerParent{this, "banners/viewport/content"};
  Link<RecommendSpotSet> recommendSpotSet{this, "recommendSpotSet"};
  Operation tab{this, "Tab", &ResinSelectWindow::OnTab};
  Operation arrow{this, "Arrow", &ResinSelectWindow::OnClickArrow};
  Operation ok{this, "OK", &ResinSelectWindow::OkTrainingButton};
  Operation back{this, "Back", &ResinSelectWindow::Back};

  Ways ways;
  std::vector<Ref<ResinIcon>> resinIcons;
  std::vector<Ref<ResinBanner>> resinBanners;
  int maxTabCount = 0;
  Tween mapTween, eventBgTween;
  /// The picture that is in the image, and the one that is to be seen.
  std::string eventBackgroundName, wantedBackground;
  bool eventBgActive = false, eventBackgroundAnimationSkip = false;
};

}  // namespace velumen
