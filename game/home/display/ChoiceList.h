#pragma once

#include <string>

#include "engine/templates/Link.h"
#include "game/ui/lists/ContentLoop.h"

namespace velumen {

class Image;
class Label;
class QxButton;

/// A special illustration, a background or a track, as the display settings list it.
struct Choice {
  int id = 0;
  std::string name;
  std::string icon;
  std::string description;
  int sort_no = 0;
  bool owned = true;
};

class ChoiceCell : public LoopContentBase<Choice> {
 public:
  /// To choose it, to describe it, to try it out. A click on one that is not owned describes it.
  enum Action { kChoose, kDescribe, kPlay };

  void Init(const Funcs& func) override;
  void SetItemInfo(bool isSelect, bool isPlaying);

 private:
  Link<QxButton> button{this, "choiceButton"};
  Link<Image> icon{this, "icon"};
  Link<Object> frame{this, "frame"};
  Link<Object> shadow{this, "shadow"};
  OptionalLink<Label> nameText{this, "nameText"};
  OptionalLink<QxButton> playButton{this, "playButton"};
};

/// A list of choices, one of which has the frame. Their icons must be loaded.
class ChoiceList : public ContentLoopVertical<Choice> {
 public:
  int Selected() const { return selected; }
  void Select(int id);
  /// The track that is being tried out; 0 for none.
  int Playing() const { return playing; }
  void SetPlaying(int id);

 private:
  void ContentSetInfo(Cell& cell, const Choice& row) override;

  int selected = 0;
  int playing = 0;
};

}  // namespace velumen
