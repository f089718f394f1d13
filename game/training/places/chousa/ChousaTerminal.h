#pragma once

#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "game/training/places/chousa/ChousaDataManager.h"

namespace velumen {
class Image;
class Label;
class QxButton;
}  // namespace velumen

// The stages of the investigation's three panels.

namespace velumen::Ikusei {

/// A country's door: shut while it is not discovered.
class ChousaCountry : public Component {
 public:
  void SetInfo(const ChousaDataManager& run, KuniType kuni);

 private:
  PictureList doors{this, "doors"};
  Link<Image> door{this, "door"};
  Link<Label> caption{this, "caption"};
  Link<Object> questionImage{this, "questionImage"};
  Link<Object> chousachuuImage{this, "chousachuuImage"};
  Link<Object> newImage{this, "newImage"};
};

/// The map of the five countries, and the level of the gauge.
class ChousaCountrySelect : public Component {
 public:
  Event<KuniType> OnCountry;

  void Build() override;
  void Show(const ChousaDataManager& run);

 private:
  Links<ChousaCountry> countries{this, "country"};
  Links<Image> starImage{this, "starImage"};
};

class ChousaPartnerButton : public Component {
 public:
  Link<QxButton> button{this, "button"};

  void SetInfo(const ChousaDataManager& run, PartnerType partner, const ChousaSelection& picked);

 private:
  Link<Image> faceImage{this, "faceImage"};
  Link<Image> countryImage{this, "countryImage"};
  Link<Object> leaderImage{this, "leaderImage"};
  Link<Object> chousachuuText{this, "chousachuuText"};
};

/// One investigation: a candidate, for which partners are picked, or one under way.
class ChousaDetail : public Component {
 public:
  Event<PartnerType> OnPartner;

  void Build() override;
  void Show(const ChousaDataManager& run, const ChousaSelection& selection);

 private:
  PictureList doors{this, "doors"};
  Link<Image> countryImage{this, "countryImage"};
  Link<Image> countryIconImage{this, "countryIconImage"};
  Link<Label> titleText{this, "titleText"};
  Link<Label> countryText{this, "countryText"};
  Link<Label> turnNum{this, "turnNum"};
  Links<Image> bonusParam{this, "bonusParam"};
  Link<Image> successProbBase{this, "successProbBase"};
  Link<Label> successProbText{this, "successProbText"};
  Link<Object> checkText{this, "checkText"};
  Links<ChousaPartnerButton> partners{this, "chousaPartner"};
};

/// What this turn's inspection raises and costs.
class ChousaShisatsu : public Component {
 public:
  void Show(const ChousaDataManager& run);

 private:
  Link<Image> bonusParamImage{this, "bonusParamImage"};
  Link<Label> bonusParamText{this, "bonusParamText"};
};

}  // namespace velumen::Ikusei
