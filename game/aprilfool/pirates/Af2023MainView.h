#pragma once

#include <optional>

#include "game/aprilfool/kit/AfProps.h"
#include "game/aprilfool/pirates/rules/SeaFight.h"

namespace velumen {

/// Shows a `SeaFight`, from the ship's entrance to its flight. It is made for one battle.
class Af2023MainView : public Component {
 public:
  enum class MainState { Starting, Game, Pause, Clear };

  std::optional<Aprilfool2023::SeaFight> fight;
  MainState state = MainState::Starting;

  void OnFrame() override;
  /// `finished` comes with the clear time as soon as the ship is beaten. After `cancelled` the view is gone.
  void InitOpen(CharaId id, AfStage stage, Callback<int> finished, Callback<> cancelled);
  /// The ship flees, and the character cheers.
  Routine ShowClear();

 private:
  Routine Opening();
  Routine CountDown(bool isRestart);
  void Draw();
  void DrawSea();
  void DrawPlayer();
  void React(const Aprilfool2023::SeaFight::Happening& happening);
  void Pause();
  void Leave();
  void TimeUp();

  Link<Image> sky{this, "sky"};
  Link<Image> isles{this, "isles"};
  Link<Object> ship{this, "ship"};
  Link<Image> ship_image{this, "shipImage"};
  Links<Object> strips{this, "strip"};
  Links<AfSpriteLayer> lanes{this, "lane"};
  Links<Object> damages{this, "damage"};
  Link<AfSpriteLayer> shots{this, "shots"};
  Link<Object> player{this, "player"};
  Link<Object> cannon{this, "cannon"};
  Link<Object> power_up{this, "powerUp"};
  Link<Object> burning{this, "burning"};
  Link<Object> tap_hint{this, "tapHint"};
  Link<Object> reload{this, "reload"};
  Link<Object> hp_bar{this, "hpBar"};
  Link<Object> effects{this, "effects"};
  Link<AfPuppet> puppet{this, "puppet"};
  Link<AfDragPad> pad{this, "pad"};
  Link<AfDigits> time{this, "time"};
  Link<AfBanner> banner{this, "banner"};
  Operation pause{this, "Pause", &Af2023MainView::Pause};

  CharaId charaId{};
  AfStage stageId{};
  Callback<int> finishCallBack;
  Callback<> cancelCallBack;
  bool faces_left = false;
};

/// "01:23:45"
std::string AfStopwatchText(int milliseconds);

}  // namespace velumen
