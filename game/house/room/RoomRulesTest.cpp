/*
 * Checks two sets of rules without a room or a server: how NadeGesture names a touch from its
 * parts, way and time, and which voices RoomVoicesFor gives for an access. The gesture tests call
 * BeginNade, AddNade and EndNade in that order and pass in their own times, so no clock runs.
 * Voices are compared as short strings built by Answers.
 */
#include <gtest/gtest.h>

#include "engine/values/Strings.h"
#include "game/house/room/NadeGesture.h"
#include "game/house/room/RoomVoices.h"

namespace velumen {
namespace {

TEST(RoomGestures, AreToldByTheWayOverEachPart) {
  using enum BodyType;
  using Gesture = NadeGesture::Gesture;
  struct Case {
    BodyType begins_on;
    std::vector<std::pair<BodyType, float>> ways;
    double seconds;
    Gesture while_moving, at_release;
  };
  const Case cases[] = {
      {Head, {{Head, 20}, {Foot, 20}}, 1, Gesture::None, Gesture::TapOtherFoot},
      {Foot, {}, 0.1, Gesture::None, Gesture::TapFoot},
      {Other, {}, 0.1, Gesture::None, Gesture::None},
      {Head, {{Head, 100}, {Arm, 100}}, 0.2, Gesture::None, Gesture::Flick},
      {Head, {{Head, 100}, {Arm, 100}}, 0.3, Gesture::None, Gesture::None},
      {Other, {{Other, 200}, {Head, 30}}, 0.1, Gesture::None, Gesture::None},
      {Head, {{Head, 1500}, {Arm, 2000}, {Other, 9000}}, 3, Gesture::None, Gesture::None},
      {Head, {{Head, 1501}, {Arm, 2001}}, 0.1, Gesture::NadeHead, Gesture::None},
      {Head, {{Arm, 2001}}, 3, Gesture::NadeArm, Gesture::None},
      {Head, {{Foot, 800}, {LowerBody, 800}}, 3, Gesture::NadeFoot, Gesture::None},
  };
  for (int number = 0; const Case& each : cases) {
    SCOPED_TRACE(number++);
    NadeGesture gesture;
    gesture.BeginNade({}, 10);
    Gesture stroke = Gesture::None;
    Vec2 at;
    for (const auto& [part, way] : each.ways) {
      // Half of `way` goes sideways and half down, so `way` is the sum of both and not the
      // straight line: 1501 becomes 750.5 and -750.5. The rows with 1500 and 1501 stand on either
      // side of the limit for the head.
      at = at + Vec2{way / 2, -way / 2};
      // Keeps the last stroke reported, so a second one over Arm would replace NadeHead and fail
      // the row.
      if (const Gesture made = gesture.AddNade(part, at); made != Gesture::None) stroke = made;
    }
    EXPECT_EQ(stroke, each.while_moving);
    EXPECT_EQ(gesture.EndNade(each.begins_on, 10 + each.seconds), each.at_release);
  }
}

TEST(RoomGestures, TheSixthQuickTapIsOneTooMany) {
  NadeGesture gesture;
  std::string taps;
  // The taps up to 2.0 make five, those at 2.5 and 3.0 are too many, and 3.7, after a longer
  // pause, is an ordinary tap again.
  for (const double now : {0.0, 0.5, 1.0, 1.5, 2.0, 2.5, 3.0, 3.7}) {
    gesture.BeginNade({}, now);
    taps += gesture.EndNade(BodyType::Head, now) == NadeGesture::Gesture::OverTap ? '!' : '.';
  }
  EXPECT_EQ(taps, ".....!!.");
}

std::string Answers(int chara, bool adult, const std::vector<AccessType>& accesses) {
  std::vector<std::string> names;
  // Cuts off the six characters of "voice_", so a raising voice_1_65_1 reads 1_65_1+.
  for (const RoomVoice& voice : RoomVoicesFor(CharaId{chara}, adult, accesses))
    names.push_back(voice.name.substr(6) + (voice.isRikaidoUp ? "+" : ""));
  return Join(names, " ");
}

TEST(RoomVoices, FitTheAccess) {
  using enum AccessType;
  EXPECT_EQ(Answers(1, false, {NadeHead, NadeOtherFoot}), "1_65_1+ 1_65_2+ 1_69_1+");
  EXPECT_EQ(Answers(2, false, {NadeHand, NadeOtherFoot}), "2_64_2+ 2_69_1+");
  EXPECT_EQ(Answers(16, false, {Flick}), "16_66_1 16_66_2+ 16_68_1 16_68_2");
  EXPECT_EQ(Answers(5, true, {TapFoot}), "5_70_1_adult+");
  EXPECT_EQ(Answers(4, true, {TapFoot}) + Answers(22, false, {TapFoot}) + Answers(0, false, {TapFoot}), "");
  for (int chara = 1; chara <= kMainCharaCount; ++chara) {
    EXPECT_EQ(Answers(chara, false, {MaxZoom}), std::to_string(chara) + "_67_1");
    // NadeHand is left out because no cell of the voice table holds its number, 5.
    for (const AccessType access :
         {TapOtherFoot, TapFoot, Flick, NadeHead, NadeOtherFoot, NadeFoot, NoTap5m, OverTap})
      EXPECT_NE(Answers(chara, false, {access}), "") << chara;
  }
}

}  // namespace
}  // namespace velumen
