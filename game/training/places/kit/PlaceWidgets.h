#pragma once

#include "engine/time/Routine.h"
#include "game/training/turn/TurnPanel.h"

namespace velumen {
class Image;
class Label;
class Particles;
class QxButton;
namespace Ikusei {
struct CommandCost;
}
}  // namespace velumen

/// The button, the panel and the cut-in that all places share. Each takes `place`, a word of
/// sample/look/things/places.csv, which chooses its prop and its paper.
namespace velumen::Ikusei {

/// A place's command among the action buttons, with a ring that fills.
///
///     <PlaceButton place="talk" text="PLACE_NAME_TALK" fifths="true"/>
class PlaceButton : public Component {
 public:
  Link<QxButton> button{this, "button"};

  void Build() override;
  /// From 0 to 1. The prop hops when it grows. `tone`: amber, blue, green, hay or coral.
  void SetGauge(float share, std::string_view tone = "amber");
  /// A second line round the gauge, as far as that is filled; the gauge sinks a little under it.
  void SetGaugeLine(bool shown);
  /// It shines and rocks.
  void SetReady(bool ready);
  /// A number or a word in its corner; empty for none.
  void SetBadge(std::string_view text, std::string_view color = "cream");

 private:
  Setting<std::string> place{this, "place"};
  Link<Object> halo{this, "halo"};
  Link<Image> face{this, "face"};
  Link<Image> gauge{this, "gauge"};
  Link<Image> gaugeLine{this, "gaugeLine"};
  Link<Image> prop{this, "prop"};
  Link<Image> tag{this, "tag"};
  Link<Label> tagText{this, "tagText"};
  Link<Object> badge{this, "badge"};
  Tween rocking;
};

/// A place's panel (terminal). What stands in its tag goes onto its stage, 688 x 560. A place's own class
/// stands beside it
/// (`with`). `PlacePresenter::OpenTerminal` shows it, and sees to its back button.
///
///     <PlacePanel with="TalkTerminal" place="talk" title="PLACE_NAME_TALK" gaugeName="…" main="…"> …
///     </PlacePanel>
class PlacePanel : public TurnPanel {
 public:
  Link<QxButton> backButton{this, "placeBackButton"};
  /// There if the template names their texts, `main` and `second`.
  OptionalLink<QxButton> mainButton{this, "placeMainButton"};
  OptionalLink<QxButton> secondButton{this, "placeSecondButton"};

  void Build() override;
  /// The gauge beside the title, if the template gives it a `gaugeName`.
  void SetGauge(int value, int most, std::string_view tone = "amber");
  /// Of a panel that has both buttons. One that is alone stands in the middle.
  void ShowButtons(bool main, bool second);
  /// It rises as it fades in.
  void Open();
  /// Off: it stays to be seen, and taps go through it.
  void SetTakesTouches(bool on);

 private:
  Setting<std::string> place{this, "place"};
  Link<Image> medallion{this, "medallion"};
  Link<Image> prop{this, "medallionProp"};
  OptionalLink<Object> placeGauge{this, "placeGauge"};
  float mainX = 0, secondX = 0;
};

/// A band that slides in from the right, stays, and closes: 2.6 s.
///
///     <PlaceCutIn place="talk"/>
///
/// Its trimmings stand in its tag, in an object `behind` the words and one in `front` of them. The middle of
/// the words is their origin; the lamp is at -330 11.
class PlaceCutIn : public Component {
 public:
  struct Content {
    std::string title, text;
    std::string picture;   ///< in the place of the prop: a face, an item. Built in, or loaded
    bool is_miss = false;  ///< torn grey paper, and the sound of a failure
    std::string sound;     ///< in the place of the usual one
    std::string paper;     ///< the band of another place
    std::string variant;   ///< of the trimmings, only those of this name are shown
    Vec2 nudge;            ///< moves the picture from the middle of the lamp
  };

  void Build() override;
  /// What stands in its tag goes onto the band, right of the prop; fill it before.
  Task Show(Content content);
  /// What stands in its tag under that name.
  Ref<Object> Trimming(std::string_view name) const;
  /// Off: the trimmings may reach beyond the band.
  void SetClipping(bool on);

 private:
  Setting<std::string> place{this, "place"};
  Link<Object> mask{this, "mask"};
  Link<Image> band{this, "band"};
  Link<Image> prop{this, "prop"};
  Link<Label> title{this, "title"};
  Link<Label> text{this, "text"};
  Link<Particles> stars{this, "stars"};
  OptionalLink<Object> behind{this, "behind"};
  OptionalLink<Object> front{this, "front"};
  Vec2 lamp;
};

/// One that is not enabled is grey.
void SetAvailable(QxButton& button, bool available);
/// A panel's button says below its name what the command takes.
void ShowCost(QxButton& button, const CommandCost& cost);

}  // namespace velumen::Ikusei
