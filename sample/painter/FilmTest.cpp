#include "engine/draw/Canvas.h"
#include "engine/film/Film.h"
#include "engine/testing/EngineFixture.h"
#include "engine/testing/Snapshot.h"
#include "sample/painter/Film.h"

namespace velumen {
namespace {

Bytes TwoSeconds() {
  sample::Recipe recipe = *sample::FindRecipe("app_icon");
  recipe.width = recipe.height = 64;
  recipe.film_seconds = 2;
  return sample::MakeFilm(recipe, sample::Language{});
}

struct FilmTest : EngineFixture {
  FilmTest() {
    scene->Add<Canvas>();
    film->Node().place.SetSize({200, 200});
    film->OnEnd.Add(this, [this] { ++ends; });
    film->OnError.Add(this, [this] { ++errors; });
  }

  Ref<Film> film = scene->AddChild("film")->Add<Film>();
  int ends = 0;
  int errors = 0;
};

TEST_F(FilmTest, MovesWhileItPlaysAndEndsAfterItsLength) {
  ASSERT_TRUE(film->Prepare("icon", TwoSeconds()));
  const Snapshot first;
  film->Play();
  Play(1);
  film->Pause();
  const Snapshot middle;
  EXPECT_GT(LargestDifference(middle.picture, first.picture), kRounding);
  Play(5);
  EXPECT_LE(LargestDifference(Snapshot().picture, middle.picture), kRounding);
  film->Play();
  Play(0.8);
  EXPECT_EQ(ends, 0);
  Play(0.4);
  EXPECT_EQ(ends, 1);
  film->Play();
  EXPECT_LE(LargestDifference(Snapshot().picture, first.picture), kRounding);
}

TEST_F(FilmTest, ADamagedFilmStillEnds) {
  const Bytes whole = TwoSeconds();
  Bytes smudged = whole;
  for (std::size_t i = smudged.size() / 3; i < smudged.size() / 2; i += 7) smudged[i] = 0;
  for (const Bytes& file : {Bytes("no film"), whole.substr(0, whole.size() / 2), smudged}) {
    ends = errors = 0;
    const bool prepared = film->Prepare("damaged", file);
    EXPECT_EQ(errors, prepared ? 0 : 1);
    film->Play();
    Play(1);
    Snapshot();
    Play(1.2);
    EXPECT_EQ(ends, 1);
  }
}

}  // namespace
}  // namespace velumen
