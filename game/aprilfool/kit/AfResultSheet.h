#pragma once

#include "game/aprilfool/kit/AfProps.h"

namespace velumen {

class Label;

/// The last screen of each game: a sheet for its numbers, the doll with its line, and the three ways on.
class AfResultSheet : public Component {
 public:
  struct Info {
    CharaId chara{};
    std::string line;
    /// The line stands in the jagged bubble.
    bool shouts = false;
    /// The doll's trigger: on opening, at a tap, for the picture, and every `repeat` seconds if that is set.
    std::string motion;
    float repeat = 0;
    bool runs = false;  ///< the doll, between its motions
    std::string share_text;
  };

  Event<> OnTitle, OnRetry;

  void OnStep() override;
  void Open(Info result);
  void Close() { Node().SetActive(false); }
  void ShowNewRecord(bool on);
  void SetInteractable(bool on);

 private:
  void Move();
  Routine RepeatMotion();
  Routine TakeAndShare();
  void Share() { Start(TakeAndShare()); }
  void TapPuppet();
  void Title() { OnTitle.Fire(); }
  void Retry() { OnRetry.Fire(); }

  /// Seconds before the doll moves for the picture, and from then until it is taken.
  Setting<float> share_wait{this, "shareWait", 1.7f};
  Setting<float> pose_time{this, "poseTime", 0.8f};
  /// Off: the picture has the whole screen, with the buttons.
  Setting<bool> crops{this, "crops", true};
  Link<AfPuppet> puppet{this, "puppet"};
  Link<Label> line{this, "line"};
  Link<Image> speech{this, "speech"};
  Link<Object> new_record{this, "newRecord"};
  Link<Object> confetti{this, "confetti"};
  Operation share{this, "Share", &AfResultSheet::Share};
  Operation tap_puppet{this, "TapPuppet", &AfResultSheet::TapPuppet};
  Operation title{this, "Title", &AfResultSheet::Title};
  Operation retry{this, "Retry", &AfResultSheet::Retry};

  Info info;
};

}  // namespace velumen
