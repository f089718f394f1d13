/*
 * Plays the home screen through the fixture, letting time run between touches, and checks what can
 * be heard and seen. Besides speech and the size slider it covers a home whose partner cannot be
 * loaded. The last tests take `Live2DMotion` and `PartnerPicture` alone, without the home screen
 * around them.
 */
#include "engine/film/Film.h"
#include "engine/touch/Input.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/data/tables/characters/CharacterHomeMotionTable.h"
#include "game/data/tables/testing/Tables.h"
#include "game/home/main/HomePartner.h"
#include "game/home/partner/PartnerModel.h"
#include "game/home/partner/PartnerSpeech.h"
#include "game/home/partner/testing/PartnerFixture.h"
#include "game/resources/characters/Live2DControllerQx.h"
#include "game/resources/characters/Live2DMotion.h"
#include "game/resources/characters/PartnerPicture.h"

namespace velumen {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::StartsWith;

using HomePartnerTest = PartnerFixture;

TEST_F(HomePartnerTest, GreetsAnswersATouchAndFallsSilentWithTheScreen) {
  EnterHome();
  ASSERT_TRUE(PlayUntil(&ShowsBubble, 1));
  EXPECT_TRUE(ShowsModel());
  // The greeting has to end first, or the bubble expected after the touch might still be its own.
  EXPECT_TRUE(PlayUntil([] { return !ShowsBubble(); }, 10));

  Tap("head_tap");
  // In the name, 1 is the character and 34 the number of `touch_head`; the recording's number
  // follows and is left open.
  EXPECT_THAT(Voices(), ElementsAre(StartsWith("voice_1_34_")));
  EXPECT_TRUE(ShowsBubble());

  Main()->partner->TapCharaSerifu();  // still loading when the screen goes
  GoTo("Menu");
  Play(0.3);
  EXPECT_THAT(Voices(), IsEmpty());
  EXPECT_FALSE(ShowsModel());
}

TEST_F(HomePartnerTest, OfTwoLinesThatLoadOnlyTheLatestIsSaid) {
  EnterHome();
  Play(0.5);
  Main()->partner->TapCharaSerifu();
  // No time passes between the two calls, so the first line has no chance to be heard before the
  // second replaces it.
  Main()->partner->PlayLoginVoice();
  Play(0.3);
  EXPECT_THAT(Voices(), ElementsAre("voice_1_login"));
  // The login line has no text, so a bubble here would belong to the line that was replaced.
  EXPECT_FALSE(ShowsBubble());
}

TEST_F(HomePartnerTest, AfterALineWithoutWordsTheModelGoesBackToIdleToo) {
  EnterHome();
  ASSERT_TRUE(PlayUntil(&ShowsBubble, 1));
  PartnerSpeech::Speaker speaker;
  speaker.model = Main()->Node().FindBelow<PartnerModel>()->Live2D();
  // Goes straight to the speech, past the view, with a voice and no text.
  Main()->Node().FindBelow<PartnerSpeech>()->Say(speaker, {.voice = "voice_1_login"});
  Play(0.5);
  EXPECT_FALSE(ShowsBubble());
  speaker.model->Fade(0, 0.1f);  // as a pose may leave it
  Play(0.5);
  // Without this check the wait below could succeed at once on a model that had never gone.
  ASSERT_FALSE(speaker.model->IsActive());
  EXPECT_TRUE(PlayUntil([&] { return speaker.model->IsActive(); }, 20));
}

TEST_F(HomePartnerTest, TheSizeIsKeptAndTheBackKeyPutsTheSliderAway) {
  EnterHome();
  Play(0.5);
  Tap("expandButton");
  EXPECT_FALSE(IsShown("trainingButton"));
  player::Drag("knob", {600, 0});
  // The drag takes the slider to its end, 1, and the area for taps grows with him to a scale of
  // 2.2.
  EXPECT_FLOAT_EQ(Part("serifu_tap_button")->place.Scale().x, 2.2f);

  player::PressKey(Key::Back);
  // Longer than the 0.3 seconds of the fade, so the buttons are back and the slider is inactive.
  Play(0.5);
  EXPECT_TRUE(player::CanTouch("trainingButton"));
  EXPECT_EQ(Util::LoadFloat(PPKeys::HOME_LIVE2D_EXPAND), 1);
  // The key was used up by the slider and opened no dialog.
  EXPECT_EQ(DialogCount(), 0);
}

// One way for the partner to be lacking: the status and row of the choice, and a file that is
// withheld in each case.
struct Lack {
  const char* name;
  int status;
  int row_id;
  const char* file;
};

class HomeWithoutPartnerTest : public PartnerFixture, public testing::WithParamInterface<Lack> {};

TEST_P(HomeWithoutPartnerTest, OpensAllTheSame) {
  Chosen().Set("home_card_status", GetParam().status);
  Chosen().Set("home_card_id", GetParam().row_id);
  Withhold(GetParam().file);
  EnterHome();
  Play(0.7);
  // Nothing is asked of the partner himself; the player must still be able to choose another.
  EXPECT_TRUE(player::CanTouch("changePartnerButton"));
  // Errors are expected here, so they are taken without a look at their text.
  TakeErrors();
}

// The names given by the lambda become part of the test names, so they must be unique and hold no
// spaces.
INSTANTIATE_TEST_SUITE_P(, HomeWithoutPartnerTest,
                         testing::Values(Lack{"Model", 0, 1011, "isetin_main"},
                                         Lack{"Picture", 1, 1011, "card_illust_14"},
                                         Lack{"KnownStatus", 7, 1011, "isetin_main"},
                                         Lack{"Card", 0, 99999, "isetin_main"}),
                         [](const auto& info) { return info.param.name; });

using Live2DMotionTest = EngineFixture;

TEST_F(Live2DMotionTest, StepsComeOnTimeUntilOneGoesBack) {
  UseSampleTables();
  // The times run 0.5, 0.5, 0.2, 0.9, so the third step is the one that goes back.
  SetRows<CharacterHomeMotionTable>(R"(line,1,0.5,-1,,-1
                                       line,1,0.5,ac_relax01,,-1
                                       line,1,0.2,-1,,
                                       line,1,0.9,-1,,)");
  const auto motion = scene->Add<Live2DMotion>();
  std::string seen;
  motion->OnVanish.Add(this, [&] { seen += "vanish "; });
  motion->OnMagic.Add(this, [&] { seen += "magic "; });
  motion->PlayMotion("line", nullptr, CardId::none);

  Play(0.4);
  EXPECT_EQ(seen, "");
  Play(2);
  // By now 2.4 seconds have passed, more than the largest time in the table, and still each event
  // has come just once.
  EXPECT_EQ(seen, "vanish magic ");
}

using PartnerPictureTest = PartnerFixture;

TEST_F(PartnerPictureTest, TheLatestWinsAndAMissingFilmLeavesTheStill) {
  const auto picture = Instantiate<PartnerPicture>(scene);
  std::vector<int> shown;
  picture->Show({.still = "bgm_icon_1"}, {this, [&] { shown.push_back(1); }});
  // Asked for before the first picture has had time to load, so only this callback may run.
  picture->Show({.still = "bgm_icon_2", .film = "none.mp4", .effect = "card_eff_14"},
                {this, [&] { shown.push_back(2); }});
  Play(0.2);

  EXPECT_THAT(shown, ElementsAre(2));
  EXPECT_EQ(picture->Node().Child("still")->Find<Image>()->GetSprite().Name(), "bgm_icon_2");
  EXPECT_TRUE(picture->Node().Child("still/effect"));
  // The film that failed leaves no object behind, while the still and its effect are in place.
  EXPECT_FALSE(picture->Node().FindBelow<Film>());
  EXPECT_THAT(TakeErrors(), HasSubstr("none.mp4"));
}

TEST_F(PartnerPictureTest, AFilmLoopsUntilItIsCleared) {
  const auto picture = Instantiate<PartnerPicture>(scene);
  picture->Show(PartnerArt::OfCard(CardId{184}));
  Play(0.1);
  const Ref<Film> film = picture->Node().FindBelow<Film>();
  ASSERT_TRUE(film);
  // Half a second past the end, where a film that did not loop would have stopped.
  Play(film->Length() + 0.5);
  EXPECT_TRUE(film->IsPlaying());
  picture->Clear();
  // The reference reads as empty once the film is destroyed.
  EXPECT_FALSE(film);
}

}  // namespace
}  // namespace velumen
