#pragma once

#include <array>

#include "game/aprilfool/kit/AfProps.h"
#include "game/data/KuniType.h"

namespace velumen {

class Label;
class QxButton;
class SwipeArea;

/// The first screen of each game: the 21 wizards, country by country, and the chosen one's doll. Turning to
/// another country keeps the choice.
class AfCharaChooser : public Component {
 public:
  /// Where the faces stand: the north has five wizards, the other countries four.
  struct Layout {
    std::array<Vec2, 4> four;
    std::array<Vec2, 5> five;
    float four_scale = 1, five_scale = 1;
  };

  Event<CharaId> OnChosen;
  Event<> OnBack, OnRule;

  void Build() override;
  void SetLayout(const Layout& to) { layout = to; }
  /// With one at random if `id` is no wizard.
  void Open(CharaId id);
  void Close() { Node().SetActive(false); }
  CharaId Chosen() const { return chosen; }

 private:
  void ShowCountry(int number);
  void Turn(int step);
  void Choose(CharaId id);
  void Confirm() { OnChosen.Fire(chosen); }
  void Back() { OnBack.Fire(); }
  void Rule() { OnRule.Fire(); }

  Links<QxButton> faces{this, "chara"};
  Links<Image> emblems{this, "country"};
  OptionalLink<Image> country_picture{this, "countryPicture"};
  Link<Label> country_name{this, "countryName"};
  Link<Label> chara_name{this, "charaName"};
  Link<AfPuppet> puppet{this, "puppet"};
  Link<SwipeArea> stage{this, "stage"};
  Operation show_country{this, "ShowCountry", &AfCharaChooser::ShowCountry};
  Operation turn{this, "Turn", &AfCharaChooser::Turn};
  Operation confirm{this, "Confirm", &AfCharaChooser::Confirm};
  Operation back{this, "Back", &AfCharaChooser::Back};
  Operation rule{this, "Rule", &AfCharaChooser::Rule};

  Layout layout;
  int country = 1;
  std::vector<CharaId> countrymen;
  CharaId chosen = CharaId::none;
};

}  // namespace velumen
