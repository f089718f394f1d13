#pragma once

#include "game/home/display/ChoiceList.h"

namespace velumen {

enum class ContentSortType { All, Acquired, NotAcquired };

/// What the tabs of backgrounds and of music have in common: a list of things that the player owns or lacks,
/// with a filter that is remembered, a count, and a description of each.
class CollectionTab : public Component {
 public:
  /// With the name of a file that is loaded for it.
  Event<const std::string&> OnChosen;

 protected:
  /// `offered`: all that the list can show. `filter_key`: where the preferences keep the filter.
  void ShowCollection(std::vector<Choice> offered, int selected, std::string_view filter_key,
                      Callback<Choice> choose, Callback<Choice> play = {});

  Link<ChoiceList> list{this, "list"};

 private:
  void OnSortButton();
  void UpdateCount();
  void OpenDescriptionWindow(const Choice& choice);
  /// What is owned but has been taken off the list still counts, and stands among the owned.
  virtual std::vector<Choice> OwnedButNotOffered() const { return {}; }

  Link<Label> sortButtonText{this, "sortButtonText"};
  Link<Label> countText{this, "countText"};
  Link<Label> zeroText{this, "zeroText"};
  Link<Object> popupParent{this, "popupParent"};
  Operation next_filter{this, "OnSortButton", &CollectionTab::OnSortButton};

  std::vector<Choice> offered;
  std::string filter_key;
  ContentSortType sortType = ContentSortType::All;
};

}  // namespace velumen
