#pragma once

#include "game/training/places/teaparty/TeapartyDataManager.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
class Image;
class Label;
class QxButton;
}  // namespace velumen

namespace velumen::Ikusei {

std::string PictureOf(TeaType tea);
std::string PictureOf(TeaItemType teaItem);

/// A tea or a sweet on the shelf. One that cannot be chosen still answers a long press.
class TeapartyItemView : public Component {
 public:
  Link<QxButton> button{this, "button"};

  void Show(bool canSelect, bool isChosen);
  void SetCount(int count);

 private:
  OptionalLink<Label> countText{this, "count"};
};

/// A mat on the table with its tea and its sweet, and what they do and cost.
class TeapartyCupView : public Component {
 public:
  Link<QxButton> tea{this, "cupTea"};
  Link<QxButton> teaItem{this, "cupSweet"};

  void Show(const TeapartyDataManager& run, const TeaCup& cup);

 private:
  Link<Image> mat{this, "mat"};
  Link<Object> duringEffect{this, "steam"};
  Link<Label> description{this, "description"};
  Link<Label> stamina{this, "stamina"};
};

/// The tea room in the place's panel.
class TeapartyTerminal : public Component {
 public:
  Links<TeapartyItemView> teaButton{this, "tea"};
  Links<TeapartyItemView> teaItemButton{this, "sweet"};
  Links<TeapartyCupView> cups{this, "cup"};

  void Build() override;
  void Show(const TeapartyDataManager& run);

 private:
  void ShowLevels(const TeapartyDataManager& run);

  Link<Object> levels{this, "levels"};
  Link<Label> teapartyLvText{this, "teapartyLvText"};
  Link<Label> teapartyLvGaugeText{this, "teapartyLvGaugeText"};
  Link<Image> teapartyLvGaugeImage{this, "teapartyLvGaugeImage"};
  Links<Object> cupImages{this, "levelCup"};
  Links<Label> paramLvTexts{this, "paramLvText"};
  Link<Object> centerLine{this, "centerLine"};
  /// Says why there is no party now: the last one still works, or the gauge is not full.
  Link<Object> notYet{this, "notYet"};
};

/// Tells about one tea or sweet.
class TeapartyDetailWindow : public QxWindow {
 public:
  void Show(std::string_view picture, std::string_view name, std::string_view text, bool isSpecial);

 private:
  Link<Image> mainImage{this, "mainImage"};
  Link<Object> specialImage{this, "specialImage"};
  Link<Label> mainName{this, "mainName"};
  Link<Label> description{this, "description"};
};

}  // namespace velumen::Ikusei
