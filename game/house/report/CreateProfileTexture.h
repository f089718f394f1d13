/*
 * Runs as a home window whose work is one task: opening starts `Run`, and closing destroys the
 * window's own node, so an instance serves for one opening. Two steps that can be awaited,
 * `SetReport` and `ShareScreenshot`, stand beside plain setters for parts of the pages. The fields
 * tie labels, pictures and the camera to objects by name, so a name changed in the layout has to
 * be changed here as well.
 */
#pragma once

#include "engine/time/Routine.h"
#include "game/data/Ids.h"
#include "game/home/HomeGameWindow.h"

namespace velumen {

class Camera;
class CardIllustration;
class Image;
class Label;

/// The sage report: the player's history on two pages, filmed as one picture of 1280 × 720 and shared. It is
/// seen while that lasts, and then goes by itself.
class CreateProfileTexture : public HomeGameWindow {
 protected:
  void InnerOpen() override { Start(Run()); }
  void InnerClose() override { Node().Destroy(); }

 private:
  Task Run();
  Task SetReport();
  Task ShareScreenshot();
  void SetUserInfo();
  void SetMainGameReport();
  void SetRightPageComment();
  void SetMissionChara(MissionCharaId mini);
  // `values` is a copy, so it can be reordered or shortened here without touching the caller's
  // list.
  void CreatePieChart(const std::vector<Ref<Image>>& slices, std::vector<int> values);

  Link<Camera> profileCamera{this, "profileCamera"};
  Link<CardIllustration> card{this, "card"};
  Link<Image> preview{this, "preview"}, background{this, "background"}, pageFrame{this, "pageFrame"};
  Link<Image> spotFrame{this, "spotFrame"}, spotIcon{this, "spotIcon"}, spotIllust{this, "spotIllust"};
  Links<Image> countryPie{this, "countrySlice"}, disasterPie{this, "disasterSlice"};
  Link<Label> userName{this, "userName"}, loginDays{this, "loginDays"}, rank{this, "rank"},
      created{this, "created"};
  Link<Label> spotName{this, "spotName"}, visits{this, "visits"}, stage{this, "stage"},
      winRate{this, "winRate"};
  Link<Label> disasterCount{this, "disasterCount"}, disasterEvent{this, "disasterEvent"};
  Link<Label> charaTitle{this, "charaTitle"}, count{this, "count"}, miniName{this, "miniName"},
      comment{this, "comment"};
  Link<Label> affectionStars{this, "affectionStars"}, affection{this, "affection"};
  Link<Label> understandingStars{this, "understandingStars"}, understanding{this, "understanding"};
  Link<Object> miniParent{this, "mini"}, sageIcon{this, "sageIcon"};
};

}  // namespace velumen
