#pragma once

#include <string>
#include <vector>

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/data/CharaId.h"

namespace velumen {

class CellList;
class Image;
class Label;

/// A face with its gesture, as the panel offers it.
struct FaceChoice {
  std::string name, face, body;
  int needRikaiCount = 0;  ///< the understanding that it takes
  bool isReleased = true, isNew = false;
};

/// His plain face, and those of the rewards in force that fit his form.
std::vector<FaceChoice> FaceChoicesOf(CharaId chara, bool adult, const std::vector<int>& new_ids);

class WizardRoomFaceChoiceElement : public Component {
 public:
  void Show(const FaceChoice& choice, bool isChoiced);

 private:
  Link<Label> faceNameText{this, "faceName"};
  Link<Object> newIcon{this, "newMark"}, lock{this, "lock"};
};

/// The part of a room in which the player tries a wizard's faces, and chooses the one that he keeps.
class WizardRoomFaceChoicePanel : public Component {
 public:
  /// With the names of a face and of a gesture.
  using Chosen = Callback<const std::string&, const std::string&>;

  /// `tried` comes for each tap on an entry that is released, `kept` with the last of them at the end.
  void Init(CharaId chara, bool adult, std::string playing_face, const std::vector<int>& new_ids,
            Chosen tried, Chosen kept);

 private:
  void OnTapEntry(const FaceChoice& choice);
  void OnTapCloseButton();
  void OnTapUnderButton();

  Link<CellList> list{this, "faces"};
  Link<Image> charaFaceIcon{this, "portrait"};
  Link<Label> charaCountText{this, "countCaption"}, countText{this, "count"}, descText{this, "description"};
  Link<Object> underButton{this, "underButton"};
  Operation close{this, "OnTapCloseButton", &WizardRoomFaceChoicePanel::OnTapCloseButton};
  Operation under{this, "OnTapUnderButton", &WizardRoomFaceChoicePanel::OnTapUnderButton};

  std::string chara_name, playingFaceName, playingBodyName = "idle_basic";
  Chosen callback, callback_close;
  Tween moveSeq;
};

}  // namespace velumen
