#pragma once

#include "game/minichara/farewell/MiniWorth.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Image;
class Label;
class MiniIcon;
class MiniStars;

/// One section of the trade: a quality, and what it is worth.
class MiniRewardTable : public Component {
 public:
  void Show(const MiniWorth& worth);

 private:
  Link<Label> title_name{this, "quality"}, sub_title_name{this, "measure"};
  Link<MiniStars> stars{this, "stars"};
  Link<Object> icons{this, "icons"};
  Link<Object> reward_rows{this, "rows"};
  TemplateLink icon{this, "icon"}, reward_row{this, "row"};
};

/// The farewell (kokan: trade) of one mini character, with what each of its qualities is worth. Whether it
/// may leave is the list's business.
class MiniKokanWin : public QxWindow {
 public:
  /// Opens it. `_callback` comes as it closes, and says whether the mini character has left.
  void Init(int _row_id, Callback<bool> _callback);

 private:
  void OpenKokanShosai();
  void Finish(bool has_been_sold);
  void OpenKakuseiWakareTutorial();

  Link<Object> header_card{this, "who"};
  Link<MiniIcon> icon{this, "icon"};
  Link<Label> mini_chara_name{this, "miniName"};
  Link<Image> mini_chara_rank{this, "rank"};
  Link<MiniStars> stars{this, "stars"};
  Link<Object> reward_table_parent{this, "sections"};
  Operation trade{this, "OpenKokanShosai", &MiniKokanWin::OpenKokanShosai};
  Operation finish{this, "Finish", &MiniKokanWin::Finish};

  int row_id = 0;
  Callback<bool> callback;
};

}  // namespace velumen
