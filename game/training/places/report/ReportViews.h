#pragma once

#include "game/training/places/report/ReportDataManager.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
class CanvasGroup;
class Image;
class Label;
class QxButton;
}  // namespace velumen

namespace velumen::Ikusei {

std::string PictureOf(ReportFlowerType flower);

/// The place's panel: the table of reports with its bonuses, and the four flowers.
class ReportTerminal : public Component {
 public:
  /// By cell, and from `ReportFlowerType::GreatSuccess` on.
  Links<QxButton> reportNumButton{this, "report"};
  Links<QxButton> flowerButtons{this, "flower"};

  void Show(const ReportDataManager& run);
  /// A balloon below that cell, for five seconds.
  void ShowBonusDetail(int cell, int bonus);

 private:
  Link<Label> partNumText{this, "partNumText"};
  Link<Label> cardExpNumText{this, "cardExpNumText"};
  Links<Label> effectNumText{this, "effectNum"};  // by `kResults`
  Link<CanvasGroup> bonusDetail{this, "bonusDetail"};
  Link<Label> bonusTitle{this, "bonusTitle"};
  Link<Label> bonusText{this, "bonusText"};
  Tween detailShowing;
};

/// Asks before a flower is used.
class ReportItemUseWindow : public QxWindow {
 public:
  Event<ReportFlowerType> OnUse;

  void Show(const ReportDataManager& run, ReportFlowerType shown);

 private:
  void Use();

  Link<Image> flowerImage{this, "flowerImage"};
  Link<Label> flowerNameText{this, "flowerNameText"};
  Link<Label> numText{this, "numText"};
  Link<Label> descText{this, "descText"};
  Link<Label> checkText{this, "checkText"};
  Link<QxButton> okButton{this, "flowerOKButton"};
  Operation use{this, "Use", &ReportItemUseWindow::Use};
  ReportFlowerType flower{};
};

/// Beside the buttons: what the chance asks for while it lasts, and the flower that waits for a lesson.
class ReportInfo : public Component {
 public:
  void SetInfo(const ReportDataManager& run);

 private:
  Link<Object> reportChance{this, "reportChance"};
  Link<Image> conditionImage{this, "conditionImage"};
  Link<Label> chanceText{this, "chanceText"};
  Link<Object> flower{this, "flowerInUse"};
  Link<Image> flowerImage{this, "flowerImage"};
  Link<Label> flowerEffectText{this, "flowerEffectText"};
};

}  // namespace velumen::Ikusei
