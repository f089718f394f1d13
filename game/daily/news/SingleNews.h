#pragma once

#include "engine/templates/Link.h"
#include "game/data/player/daily/NewsInfo.h"

namespace velumen {

class Image;
class Label;
class QxButton;

/// A row of the news window.
class SingleNews : public Component {
 public:
  void init(const NewsInfo::Info& news, Callback<int> OnClickAction);

  int id = 0;
  NewsTab tab_id = NewsTab::other;
  Link<Object> is_new{this, "newMark"};

 private:
  Link<QxButton> button{this, "newsRow"};
  Link<Image> tag_image{this, "tag"};
  Link<Label> title{this, "newsTitle"};
  Link<Label> date{this, "date"};
  Link<Image> banner{this, "thumb"};
};

/// Writes the kind of news on a "NewsTagPlate".
void ShowNewsTag(const Ref<Image>& plate, NewsTag tag);

}  // namespace velumen
