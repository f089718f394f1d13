#pragma once

#include "engine/templates/Link.h"
#include "game/training/places/dance/DanceDataManager.h"
#include "game/training/places/kit/PlaceFaces.h"

namespace velumen {
class Image;
class Label;
}  // namespace velumen

// Each takes the icons of the five who dance along. The cut-ins' classes only move the trimmings: call them
// just before the band is shown.

namespace velumen::Ikusei {

/// The stage of the panel: the dance that was drawn, and faces and notes that keep the beat.
class DanceTerminal : public Component {
 public:
  void Build() override;
  void OnDisable() override { beat.Kill(); }
  void Show(std::string_view description, ParamType dance, const std::vector<std::string>& icons);
  /// In the place of its usual advice; empty for none.
  void Warn(std::string_view risk);

 private:
  Link<Label> descText{this, "descText"}, advice{this, "advice"}, warning{this, "warning"};
  Link<Image> lessonIcon{this, "lessonIcon"};
  Link<PlaceFaces> shadows{this, "shadows"};
  Link<PlaceFaces> faces{this, "faces"};
  Links<Object> notes{this, "note"};
  float notesY = 0;
  Tween beat;
};

class DanceKeepBackCutIn : public Component {
 public:
  void Play(const std::vector<std::string>& icons);

 private:
  Link<PlaceFaces> faces{this, "faces"};
  Links<Object> zigzags{this, "zigzag"};
};

class DanceCutIn : public Component {
 public:
  void Play(DanceDataManager::DanceType size, const std::vector<std::string>& icons);

 private:
  Link<PlaceFaces> faces{this, "faces"};
  Link<Object> bigTopNotes{this, "bigTopNotes"};
  Link<Object> bigBottomNotes{this, "bigBottomNotes"};
  Link<Object> middleTopNotes{this, "middleTopNotes"};
  Link<Object> smallTopNotes{this, "smallTopNotes"};
};

}  // namespace velumen::Ikusei
