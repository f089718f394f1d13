#pragma once

#include "game/training/places/instruct/InstructDataManager.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
class Image;
class Label;
class QxButton;
}  // namespace velumen

namespace velumen::Ikusei {

/// A form on its stage, before the player makes it his target.
class InstructFormWindow : public QxWindow {
 public:
  /// `film`: the texture into which the form is filmed.
  void Show(MissionCharaId id, std::shared_ptr<Texture> film, Callback<> aim);

 private:
  Link<Image> miniCharaImage{this, "miniCharaImage"};
  Link<Object> questionText{this, "questionText"};
  Link<Image> stars{this, "stars"};
  Link<Label> charaName{this, "charaName"};
  Link<QxButton> okButton{this, "okDetailButton"};
};

/// The traits that the run holds, of which the player strikes one out.
class InstructDeleteCharacteristicWin : public QxWindow {
 public:
  void Show(const InstructDataManager& run, Callback<CharacteristicId> strike_out);

 private:
  void OnClickCheckCharacteristic(CharacteristicId id);

  Links<Object> sections{this, "section"};
  TemplateLink cell{this, "cell"};
  Link<QxButton> deleteButton{this, "deleteCharacteristicButton"};
  OrderedMap<CharacteristicId, Ref<QxButton>> characteristicDic;
  CharacteristicId selected = CharacteristicId::none;
};

}  // namespace velumen::Ikusei
