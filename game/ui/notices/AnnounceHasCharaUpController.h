#pragma once

#include "game/ui/notices/NoticeWindow.h"

namespace velumen {

class Image;
class Label;

/// An anniversary's present of more room for partner cards (the "ikusei" lines) and mini characters (the
/// "kakusei" lines). It shows `main_info().max_chara_slot`, without the lines that have nothing to say.
class AnnounceHasCharaUpController : public NoticeWindow {
 public:
  void Init(Callback<> callback);

 private:
  void ShowYears(int years);

  Link<Image> tensPlaceNumberImg{this, "tensPlaceNumberImg"};
  Link<Image> onesPlaceNumberImg{this, "onesPlaceNumberImg"};
  PictureList numberSprites{this, "numberSprites"};
  Link<Label> winTitleText{this, "title"};
  Link<Label> ikuseiPresentText{this, "ikuseiPresentText"};
  Link<Label> kakuseiPresentText{this, "kakuseiPresentText"};
  Link<Object> rule{this, "rule"};
  Link<Label> ikuseiUpText{this, "ikuseiUpText"};
  Link<Label> kakuseiUpText{this, "kakuseiUpText"};
};

}  // namespace velumen
