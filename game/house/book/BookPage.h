#pragma once

#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/house/book/BookRules.h"

namespace velumen {

class Image;
class Label;

/// A page of the sage book, with the icons of its country. The book has two: the one that lies open, and the
/// leaf that is seen turning.
class BookPage : public Component {
 public:
  void Show(BookPlace place);

  Event<CharaId> OnIcon;
  Event<BookTextId> OnLockedMemo, OnSmallMemo;

  Link<Object> iconRow{this, "icons"};

 private:
  void ShowIcons(CharaId shown);
  void ShowFacts(CharaId chara);
  void ShowEntry(const BookEntry& entry, int page);
  Ref<Object> CreateSmallMemo(BookTextId text, int page);
  Routine OpenInfo(Ref<Label> slot, Ref<Object> ground, CharaId chara);

  Link<Image> art{this, "art"}, portrait{this, "portrait"}, doodle{this, "doodle"}, circle{this, "circle"};
  Link<Object> northDecoration{this, "north"};
  Links<Object> pageObjs{this, "info"};
  Links<Label> nameLines{this, "nameLine"}, facts{this, "fact"};
  Links<Label> info1Texts{this, "firstText"}, info2Texts{this, "secondText"};
  TemplateLink iconTemplate{this, "icon"}, smallMemo{this, "smallMemo"};
  TemplateLink lockedSlip{this, "lockedSlip"}, lockedNote{this, "lockedNote"};
  TemplateLink readySlip{this, "readySlip"}, readyNote{this, "readyNote"};

  std::vector<Ref<Object>> charaIconList, memos;
};

}  // namespace velumen
