#pragma once

#include "game/training/places/omotenashi/OmotenashiDataManager.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
class CellList;
class Image;
class Label;
class QxButton;
}  // namespace velumen

namespace velumen::Ikusei {

class LoveGauge;

/// The mood on its scale from quiet to lively, and the range in which it should lie.
class OmotenashiGauge : public Component {
 public:
  void SetNum(MoodRange target, int mood);

 private:
  Link<Object> track{this, "track"};
  Link<Object> targetBarImage{this, "targetBarImage"};
  Link<Image> arrowImage{this, "arrowImage"};
  Link<Label> num{this, "num"};
  PictureList arrowSprite{this, "arrowSprite"};  // lively, quiet, neither
};

/// A guest, a partner or a lesson in a row of which one is chosen.
class OmotenashiChoice : public Component {
 public:
  struct Option {
    std::string picture;
    std::string caption, chosenCaption;
    bool isEnabled = true;
    bool hasHeart = false;
    std::optional<int> love;
  };

  Link<QxButton> button{this, "button"};

  void Show(const Option& shown);
  void SetSelect(bool on);

 private:
  Link<Image> iconImage{this, "iconImage"};
  Link<Object> heartImage{this, "heartImage"};
  Link<LoveGauge> love{this, "love"};
  Link<Label> caption{this, "caption"};
  Option option;
};

/// Up to five of them. The chosen one is lit and raised.
class OmotenashiChoices : public Component {
 public:
  /// Not for the one that is chosen already.
  Event<int> OnSelect;

  void Build() override;
  /// With none chosen.
  void Show(const std::vector<OmotenashiChoice::Option>& options);
  int Selected() const { return selectedIdx; }

 private:
  void Select(int idx);

  Links<OmotenashiChoice> choices{this, "choice"};
  int selectedIdx = -1;
};

/// The stage of the place's panel.
class OmotenashiTerminal : public Component {
 public:
  Link<OmotenashiChoices> guests{this, "guests"};

  void Show(const OmotenashiDataManager& run, const std::vector<CharaId>& characters);
  void SetEffect(std::string_view effect, std::string_view stamina);

 private:
  Link<Label> lvText{this, "lvText"};
  Link<Label> actionNumText{this, "actionNumText"};
  Link<Label> effectText{this, "effectText"};
  Link<Label> staminaText{this, "staminaText"};
  Link<Label> leftNumText{this, "leftNumText"};
  Link<Label> rightNumText{this, "rightNumText"};
  Link<OmotenashiGauge> gauge{this, "moodGauge"};
};

/// Asks whose love, or which lesson's level, a guest is to raise.
class OmotenashiChoiceWindow : public QxWindow {
 public:
  void Build() override;
  /// `chosen` gets the index, after the window has closed.
  void Show(std::string_view question, const std::vector<OmotenashiChoice::Option>& options,
            Callback<int> chosen);

 private:
  Link<Label> questionText{this, "questionText"};
  Link<OmotenashiChoices> row{this, "options"};
  Link<QxButton> okButton{this, "okButton"};
  Callback<int> onChosen;
};

class OmotenashiActivatedEffect : public Component {
 public:
  void Show(const OmotenashiDataManager::ActivatedEffect& effect);

 private:
  Link<Image> faceImage{this, "faceImage"};
  Link<Label> nameText{this, "nameText"};
  Link<Label> effectText{this, "effectText"};
  Link<Label> turnText{this, "turnText"};
};

/// The gifts of past guests that still work.
class OmotenashiActivatedWindow : public QxWindow {
 public:
  void Show(std::vector<OmotenashiDataManager::ActivatedEffect> effects);

 private:
  Link<Object> sheet{this, "windowObject"};
  Link<CellList> list{this, "list"};
};

/// As he looks now, if he is a partner.
std::string GuestFace(const OmotenashiDataManager& run, CharaId guest);

}  // namespace velumen::Ikusei
