#pragma once

#include <string>
#include <vector>

#include "engine/objects/Object.h"
#include "game/data/DataManager.h"

namespace velumen {

class Json;

enum class NewsTag : int {
  Important = 1,
  Bug,
  Event,
  Campaign,
  Update,
  New,
  Mentenance,
  Goods,
  Media,
  Other
};

/// `All` lists every news; each is listed under one of the others, too.
enum class NewsTab : int { All = 1, Event, Bug, other };

/// The news of the home answer. Which of them were read is the device's to know: ReadNews.h.
class NewsInfo {
 public:
  struct Info {
    int id = 0;
    NewsTag tag = NewsTag::Important;
    std::string title;
    std::string date;         ///< when it began, as the server wrote it
    std::string thumb_name;   ///< a picture for its row; may be empty
    std::string x_pass_code;  ///< goes with the request for its page; may be empty

    NewsTab Tab() const;
    bool IsRead() const;
  };
  /// The newest first.
  std::vector<Info> info_list;

  NewsInfo() = default;
  explicit NewsInfo(const Json& home_answer);

  /// One that is not in the list gets a plain title and date.
  Info GetInfoById(int id) const;
  /// Only of one in the list. It neither saves nor refreshes the mark.
  void SetInfoRead(int id) const;
  int CountUnreadNews() const;
  /// Whether the latest news of weight is another than at the last asking, which may be days ago.
  bool HasNewNews() const;

  /// The exclamation mark (bikkuri) that shows while one is unread, and what to do after each update.
  void SetBikkuriObject(Ref<Object> mark, Callback<> updated = {});
  void UpdateIsNew() const;

 private:
  Ref<Object> is_new_bikkuri;
  Callback<> update_bikkuri;
};

namespace DataManager {
inline NewsInfo& news_info() { return Record<NewsInfo>(); }
}  // namespace DataManager

}  // namespace velumen
