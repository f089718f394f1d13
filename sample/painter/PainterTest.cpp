#include <gmock/gmock.h>

#include "engine/assets/Bundle.h"
#include "engine/film/FilmDecoder.h"
#include "sample/painter/Check.h"
#include "sample/painter/FigureCutter.h"
#include "sample/painter/Film.h"
#include "sample/painter/Painter.h"
#include "sample/painter/Stencil.h"
#include "sample/painter/Svg.h"

namespace velumen::sample {
namespace {

TEST(Catalogue, FillsParametersFromNameAndTables) {
  const struct {
    const char *name, *key, *value;
  } cases[] = {
      {"button_second", "kind", "second"},       // the same place in both lists
      {"event_main_bg_21", "file", "teaparty"},  // dealt out by the id
      {"event_main_bg_123456789012345678901", "file", "teaparty"},
      {"af2020_chara_07", "key", "sera"},          // the row without its leading zero
      {"log_icon_999", "key", "stranger"},         // the row `*`
      {"home_bg_icon_3", "view", "0 0 720 1280"},  // in quotes
      {"story_bg_library_2", "place", "library"},
  };
  for (const auto& [name, key, value] : cases) {
    auto recipe = FindRecipe(name);
    ASSERT_TRUE(recipe) << name;
    EXPECT_EQ(recipe->parameters[key], value) << name;
  }
}

TEST(Catalogue, KnowsNoOtherNames) {
  for (const char* name : {"", "button_", "button_main_", "card_icon_x", "story_bg_../../x", "{id}"}) {
    EXPECT_FALSE(HasPicture(name)) << name;
  }
}

TEST(Painter, GivesPremultipliedRedGreenBlueAlpha) {
  const Svg svg(R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 3 1">
                   <rect width="3" height="1" fill="#FF6400" opacity=".2"/></svg>)");
  EXPECT_EQ(svg.Draw(3, 1).pixels.substr(8), Bytes("\x33\x14\x00\x33", 4));
  EXPECT_THROW(Svg("<svg"), std::runtime_error);
}

TEST(Painter, PictureCarriesItsMeasures) {
  const auto button = Paint("button_main");
  ASSERT_TRUE(button);
  EXPECT_EQ(std::pair(button->width, button->height), std::pair(260, 128));
  EXPECT_EQ(button->slice, (Edges{42, 42, 42, 42}));
  EXPECT_EQ(button->air, 20);
}

TEST(Painter, OnlyPicturesWithWordsDifferByLanguage) {
  EXPECT_NE(Paint("badge_sale", Language::Simplified)->pixels, Paint("badge_sale")->pixels);
  const Recipe plain = FindRecipe("button_main").value();
  EXPECT_EQ(PictureKey(plain, Language::Simplified), PictureKey(plain, Language::Traditional));
}

TEST(Painter, AParameterCannotBreakItsTemplate) {
  Recipe recipe = FindRecipe("badge_sale").value();
  recipe.parameters["word"] = "<\"50%\" & more>";
  EXPECT_NO_THROW(Svg(Stencil(recipe, Language::Traditional).Text()));
}

TEST(Painter, CheckNamesWhatIsMissing) {
  EXPECT_TRUE(FaultsOfPicture("card_illust_icon_north_sr").empty());
  EXPECT_FALSE(FaultsOfPicture("card_illust_icon_atlantis_sr").empty());
  EXPECT_FALSE(FaultsOfPicture("nothing").empty());
}

TEST(Painter, AFilmLastsItsSecondsAndMoves) {
  Recipe recipe = FindRecipe("app_icon").value();
  recipe.width = recipe.height = 64;
  recipe.film_seconds = 1;
  const Bytes film = MakeFilm(recipe, Language::Traditional);
  FilmDecoder decoder(film);
  EXPECT_NEAR(decoder.Length(), 1, 0.05);
  const Picture first = decoder.PictureAt(0).value();
  EXPECT_EQ(first.width, 64);
  EXPECT_NE(decoder.PictureAt(0.5).value().pixels, first.pixels);
}

TEST(Painter, CutsAFigureIntoPartsThatLieWhereTheySay) {
  const auto bundle =
      Bundle::Open(CutFigure("mini", FindRecipe("mission_chara_14").value(), Language::Traditional));
  ASSERT_TRUE(bundle);
  ASSERT_EQ(bundle->Assets().at(0).kind, AssetKind::Figure);
  const Json figure = Json::Parse(bundle->Assets()[0].data);
  const auto view = figure.Get<std::vector<float>>("view");
  std::size_t pictures = 0;
  for (const Json& part : figure["parts"].Items()) {
    if (!part.Has("at")) continue;
    const auto at = part.Get<std::vector<float>>("at");
    const auto picture = bundle->GetPicture("mini/" + part.Get<std::string>("name"));
    ASSERT_TRUE(picture);
    EXPECT_NEAR(at[2] / view[2] * 340 * figure.Get("fineness", 1.0f), picture->width, 0.1);
    EXPECT_LT(at[2], view[2]);
    EXPECT_NEAR(at[0] + at[2] / 2, view[0] + view[2] / 2, view[2] / 2);
    ++pictures;
  }
  EXPECT_GT(pictures, 4u);
  EXPECT_EQ(pictures, bundle->Assets().size() - 1);
}

TEST(Painter, AClearFigureHasEvenTheSmallestPartsAboutWhereTheyLie) {
  const auto places = [](PartPictures pictures) {
    const Recipe recipe = FindRecipe("mission_chara_14").value();
    const auto bundle = Bundle::Open(CutFigure("mini", recipe, Language::Traditional, pictures));
    const Json figure = Json::Parse(bundle.value().Assets().at(0).data);
    std::map<std::string, std::vector<float>> found;
    for (const Json& part : figure["parts"].Items())
      found[part.Get<std::string>("name")] = part.Get("at", std::vector<float>());
    return found;
  };
  constexpr float kRoughly = 22;  // two pixels of the coarse drawing; the firm mouth is 5 high
  const auto clear = places(PartPictures::Clear);
  for (const auto& [name, place] : places(PartPictures::Drawn)) {
    ASSERT_TRUE(clear.contains(name)) << name;
    EXPECT_THAT(clear.at(name), testing::Pointwise(testing::FloatNear(kRoughly), place)) << name;
  }
}

}  // namespace
}  // namespace velumen::sample
