/*
 * Registers four showings of characters in front of a background: a partner performing, a partner
 * from near, two partners side by side, and a group of small figures. Each one fills the stage it
 * is given. The loaders get a callback owned by the stage, and the acting starts there, once the
 * character has been made.
 */
#include "engine/templates/Showing.h"
#include "game/resources/characters/Live2DControllerQx.h"
#include "game/resources/characters/Live2DManager.h"
#include "game/resources/characters/Live2dPositionController.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/characters/ShowFigure.h"

namespace velumen {
namespace {

void AddBackground(Object& stage, const std::string& name) {
  ShowFigure(stage.AddChild("background")->Add<Figure>(), name);
  stage.Child("background")->place.SetSize({760, 1600});
}

/// Speaks for two seconds, then goes through some moods, a second and a half each.
void Perform(const Ref<Live2DControllerQx>& partner) {
  struct Mood {
    const char *motion, *expression, *blush;
  };
  static constexpr Mood kMoods[] = {
      {"ac_koutei01", "exp_smile01", ""},          {"ac_jushin03", "exp_surprise01", ""},
      {"ac_hitei02", "exp_shy01", "tere_on"},      {"ac_hitei01", "exp_angry01", ""},
      {"ac_relax01", "exp_cry01", "tere_mimi_on"}, {"ac_jushin02", "exp_laugh01", "tere_hoppe_on"}};
  partner->Fade(1, 0.25f);
  partner->AddLookFunction({0, 0.3f});
  // By the controller's timing this line takes 0.6 + 0.2 + 0.75 + 0.2 = 1.75 seconds, so it ends
  // within the wait of 2 that follows.
  partner->ReadText("今晚的燈、是為你留的。");
  const Sequence play = Sequence(partner).Wait(2);
  for (const Mood& mood : kMoods) {
    const auto show = [=] {
      partner->PlayAnimation(mood.motion, 0.3f);
      partner->PlayExpression(mood.expression);
      // An empty name here is not skipped: it lets the blush of the mood before fade away.
      partner->PlayTere(mood.blush);
    };
    play.Call({partner, show}).Wait(1.5f);
  }
  // A round lasts 2 + 6 * 1.5 = 11 seconds. The text stands outside the sequence and is not spoken
  // again.
  play.Looping(-1);
}

void AddPartner(Object& stage, const std::string& file, Vec2 position, Live2DScene scene) {
  Live2DManager::Instance()->LoadLive2D(file, stage.AddChild("partner"), position, scene, {&stage, &Perform});
}

void AddMini(Object& stage, const std::string& file, float scale, Vec2 at, MiniKyaraAnimation animation) {
  const auto play = [=](const Ref<QxMiniKyara>& mini) {
    // Started anew every two seconds, so that an animation which plays through once can be seen
    // again.
    Sequence(mini).Call({mini, [=] { mini->PlayAnimation(animation); }}).Wait(2).Looping(-1);
  };
  LoadMiniKyara(file, stage.AddChild("mini"), scale, at, {&stage, play});
}

const Showing partner("Partner", [](Object& stage) {
  AddBackground(stage, "home_place_1_2");
  AddPartner(stage, "isetin_main", {}, Live2DScene::home);
});

const Showing near_partner("PartnerNear", [](Object& stage) {
  AddBackground(stage, "home_place_1_2");
  const auto come_near = [](const Ref<Live2DControllerQx>& partner) {
    using namespace Live2dPositionController;
    partner->Fade(1, 0.25f);
    // The same near position and the same scale of 2.2 that CharacterZoom reaches at nearness 1.
    partner->SetPos(
        {GetKyaraXPos_Resize(CharaId::isetin, false), GetKyaraYPos_Resize(CharaId::isetin, false)});
    partner->SetScale(2.2f, 0.1f);
  };
  Live2DManager::Instance()->LoadLive2D("isetin_main", stage.AddChild("partner"), {}, Live2DScene::home,
                                        {&stage, come_near});
});

const Showing partners("Partners", [](Object& stage) {
  AddBackground(stage, "home_place_1_3");
  AddPartner(stage, "roland_main", {-170, 0}, Live2DScene::story);
  AddPartner(stage, "nora_main", {170, 0}, Live2DScene::story);
});

const Showing minis("Minis", [](Object& stage) {
  using enum MiniKyaraAnimation;
  AddBackground(stage, "home_place_1_3");
  AddMini(stage, "mission_yakusai_1_1", 22, {150, 420}, attack);
  AddMini(stage, "beast_1_idle", 22, {-200, 300}, walk);
  AddMini(stage, "mission_chara_24", 22, {-190, -90}, walk);
  AddMini(stage, "mission_chara_44", 22, {170, -90}, win);
  for (int i = 0;
       const MiniKyaraAnimation animation : {run, attack, skill, damage, lose, exclusive_leader_skill}) {
    // Three to a row: i = 0 stands at (-230, -350) and i = 4 at (0, -600).
    const Vec2 at{-230.0f + i % 3 * 230, -350.0f - i / 3 * 250};
    // The loop has no other step for i. The position above must be worked out first, as it counts
    // from 0 while the characters count from 1 to 6.
    AddMini(stage, MiniKyaraFile(MissionCharaId{++i}), 13, at, animation);
  }
});

}  // namespace
}  // namespace velumen
