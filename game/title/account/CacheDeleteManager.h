#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/title/TitleTool.h"

namespace velumen {

class Image;
class Label;
class QxWindow;

/// Deletes all downloaded files, so that they are fetched anew. Once begun it cannot be dismissed.
class CacheDeleteManager : public Component, public TitleTool {
 public:
  void Open(Callback<> closed) override;
  /// 0 to 1.
  void ShowProgress(float done);

 private:
  void OnClickOKButton();
  void OnClickCancelButton();
  Task Process();

  Link<QxWindow> win{this, "win"};
  Link<QxWindow> progressWin{this, "progressWin"};
  Link<Image> progressBar{this, "fill"};
  Link<Label> progressPercent{this, "progressPercent"};
  Operation ok{this, "Clear", &CacheDeleteManager::OnClickOKButton};
  Operation cancel{this, "Cancel", &CacheDeleteManager::OnClickCancelButton};
  Callback<> OnClose;
};

}  // namespace velumen
