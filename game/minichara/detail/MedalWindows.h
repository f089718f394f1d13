#pragma once

#include <vector>

#include "game/data/Ids.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Image;
class Label;

void ShowMedalIcon(const Ref<Image>& image, MedalId id);

/// Which of its medals a mini character is to wear. A long press tells what a medal is.
class MedalSelectWindow : public QxWindow {
 public:
  /// `chosen` gets `none` if the player leaves without a choice.
  void Init(std::vector<MedalId> idList, MedalId currentMedalId, Callback<MedalId> chosen);

 private:
  void Select(MedalId id, const Ref<Object>& button);
  void ShowDetail(MedalId id);
  void Finish(bool confirmed);

  Link<Object> sheet{this, "windowObject"};
  Link<Object> medalParent{this, "medals"};
  Link<Object> selectIcon{this, "selectIcon"};
  TemplateLink medalButtonPrefab{this, "medal"};
  Operation finish{this, "Finish", &MedalSelectWindow::Finish};

  MedalId selectMedalId = MedalId::none;
  Callback<MedalId> closeCallback;
};

class MedalDetailWindow : public QxWindow {
 public:
  void Init(MedalId id, Callback<> closeCallback = {});

 private:
  Link<Image> medalIcon{this, "medalIcon"};
  Link<Label> medalNameText{this, "medalName"};
  Link<Label> medalDetailText{this, "description"};
};

}  // namespace velumen
