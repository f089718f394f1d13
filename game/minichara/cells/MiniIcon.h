#pragma once

#include <optional>

#include "engine/templates/Link.h"
#include "game/minichara/data/MiniFacts.h"

namespace velumen {

class CornerMarks;
class Image;
class Label;

void ShowMiniPicture(const Ref<Image>& image, MissionCharaId id);
/// Switches the image off for a country that has no emblem.
void ShowCountryMark(const Ref<Image>& image, KuniType country);

/// The mark of an event bonus (tokkou), with its per cent.
class MiniBonusMark : public Component {
 public:
  /// As lists and details have it: also while the event is still being prepared.
  void ShowInList(const MiniCopy& mini);
  /// As parties have it: once the event has begun, and grey unless it is the one that counts.
  void ShowInParty(const MiniCopy& mini, bool counts);
  void Hide() { Node().SetActive(false); }

 private:
  void Show(const MiniCopy& mini, bool in_preparation, bool grey);

  Link<Label> percent{this, "percent"};
  /// For a running event, one in preparation, and a player with its pass.
  PictureList tokkouSpr{this, "pictures"};
};

/// The face of a mini character with its marks. Every cell, card and slot shows one.
class MiniIcon : public Component {
 public:
  struct Marks {
    /// What stands below it.
    IconDisplayType value = IconDisplayType::None;
    /// The key of a word across it.
    const char* note = nullptr;
    bool masked = false;
    bool framed = false;
    /// Its place in a choice of many, from 1.
    int number = 0;
    bool lock_and_heart = true;
  };

  /// An empty copy clears it. The bonus mark is left to the caller.
  void Show(const MiniCopy& mini, const Marks& marks);
  void Clear();

  Link<MiniBonusMark> tokkou{this, "tokkou"};

 private:
  void ShowValue(const MiniCopy& mini, IconDisplayType type);

  Link<Image> card_icon{this, "face"};
  Link<Image> kuni_img{this, "country"};
  Link<CornerMarks> lock_and_heart{this, "flags"};
  Link<Object> band{this, "band"};
  Link<Image> value_icon{this, "valueIcon"};
  Link<Label> value_text{this, "value"};
  Link<Object> note{this, "note"};
  Link<Label> note_text{this, "noteText"};
  Link<Object> selecting{this, "frame"};
  Link<Object> number{this, "number"};
  Link<Label> selectingCountText{this, "numberText"};
};

}  // namespace velumen
