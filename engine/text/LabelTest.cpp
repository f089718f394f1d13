/*
 * Checks labels from outside, by the squares of their characters and the quads of their meshes:
 * wrapping, measuring, alignment, shrinking, tags and the order of painting. Later tests follow
 * glyphs into the atlas and feed the font service broken files. A fresh label in the fixture's
 * scene serves each test, and since meshes and layouts are made on demand, asking for quads or
 * bounds is what sets the work going.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <random>

#include "engine/assets/BuiltIn.h"
#include "engine/draw/Screen.h"
#include "engine/testing/EngineFixture.h"
#include "engine/text/Fonts.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"

namespace velumen {
namespace {

class LabelTest : public EngineFixture {
 protected:
  // The origin is in the middle, so the edges lie at 75 and 50 on either side.
  LabelTest() { label->Node().place.SetSize({150, 100}); }

  /// The text as it is set, with "|" where a new line begins.
  std::string Lines(std::string_view text) {
    label->SetText(text);
    std::string lines;
    int index = 0;
    for (const char32_t code : ToCharacters(text)) {
      // With y up, a lower square than the one before means a new line. This holds only for texts
      // without tags, where each code point is one character of the label. A line feed belongs to
      // the line that it ends.
      if (index > 0 && label->CharacterBounds(index).min.y < label->CharacterBounds(index - 1).min.y)
        lines += '|';
      AppendCharacter(lines, code);
      ++index;
    }
    return lines;
  }
  std::span<const Quad> Quads() { return label->GetMesh().Quads(); }

  Ref<Label> label = scene->AddChild("label")->Add<Label>();
};

TEST_F(LabelTest, WrapsByTheRulesOfTheScript) {
  label->SetWrap(true);  // five ideographs a line
  EXPECT_EQ(Lines("一二三四五六七"), "一二三四五|六七");
  // The full stop may not begin a line, so it takes the fifth character down with it. In the next
  // text the opening bracket may not end one.
  EXPECT_EQ(Lines("一二三四五。六"), "一二三四|五。六");
  EXPECT_EQ(Lines("一二三四「五」"), "一二三四|「五」");
  EXPECT_EQ(Lines("燈幣有 12,480 枚"), "燈幣有 |12,480 枚");
  EXPECT_EQ(Lines("paper lantern"), "paper |lantern");
  // A word too long for a line breaks where the line is full.
  EXPECT_EQ(Lines("WWWWWWW"), "WWWW|WWW");
  EXPECT_EQ(Lines("一\n\n二"), "一\n|\n|二");
  label->Node().place.SetWidth(0);
  // Even without any room a line takes one character, and an accent stays with its letter.
  EXPECT_EQ(Lines("一e\u0301二"), "一|e\u0301|二");
}

TEST_F(LabelTest, PrefersTheRoomThatItNeeds) {
  label->SetForm({.size = 30, .line = 46, .spacing = 4, .wrap = true});
  label->SetText("一二<size=60>三</size>\n四");
  // 128 in all: the spacing stands between characters and not after the last.
  EXPECT_EQ(label->PreferredWidth(), 30 + 4 + 30 + 4 + 60);
  // The size of 60 doubles its line from 46 to 92. One unit less of width sends that character to
  // a line of its own.
  EXPECT_EQ(label->PreferredHeight(128), 92 + 46);
  EXPECT_EQ(label->PreferredHeight(127), 46 + 92 + 46);
}

TEST_F(LabelTest, AlignsTheSquaresOfItsCharacters) {
  label->SetText("燈");
  label->SetForm({.spacing = 8});
  // Spacing after a single character would push it off the centre.
  EXPECT_NEAR(label->CharacterBounds(0).Centre().x, 0, 0.01);
  EXPECT_NEAR(label->CharacterBounds(0).Centre().y, 0, 0.01);
  EXPECT_NEAR(label->GetMesh().Bounds().Centre().y, 0, 1);

  // A line as high as the character leaves no gap above it, so the square touches the top edge.
  label->SetForm({.line = 30, .align = TextAlign::Right, .stand = TextStand::Top});
  EXPECT_NEAR(label->CharacterBounds(0).max.x, 75, 0.01);
  EXPECT_NEAR(label->CharacterBounds(0).max.y, 50, 0.01);
}

TEST_F(LabelTest, ShrinksToFitButNoFurtherThanItMay) {
  label->SetForm({.smallest = 20});
  // Three characters of 30 need 90 of the 150 and stay. Six shrink to 150 / 6 = 25. Ten would need
  // 15 but stop at 20.
  for (const auto& [text, size] :
       {std::pair{"一二三", 30}, {"一二三四五六", 25}, {"一二三四五六七八九十", 20}}) {
    label->SetText(text);
    EXPECT_NEAR(label->CharacterBounds(0).Height(), size, 0.01) << text;
  }
}

TEST_F(LabelTest, TypesOutCharactersWhereTheyWillStay) {
  label->SetText("𠮷<color=#ff0000>燈 </color>火");
  ASSERT_EQ(label->CharacterCount(), 4);
  const Vec2 first = Quads()[0][0].at;
  // The blank counts as a character but has no quad, so three shown draw two. The last step shows
  // one, which leaves a quad to compare with the first position.
  for (const auto& [shown, drawn] : {std::pair{0, 0u}, {3, 2u}, {9, 3u}, {1, 1u}}) {
    label->SetShownCharacters(shown);
    EXPECT_EQ(Quads().size(), drawn);
  }
  EXPECT_EQ(Quads()[0][0].at, first);
}

TEST_F(LabelTest, ShowsPlayersNamesAsTheyStand) {
  label->SetText("<size=400>A");
  EXPECT_EQ(label->CharacterCount(), 1);
  label->SetReadsTags(false);
  // The tag is ten characters long, and the A is the eleventh.
  EXPECT_EQ(label->CharacterCount(), 11);
}

TEST_F(LabelTest, PaintsShadowsThenOutlinesThenGlyphs) {
  const Color shade = Color::Hex(0x111111), edge = Color::Hex(0x222222), red = Color::Hex(0xff0000);
  label->SetText("回<color=#ff0000>回</color>");
  label->SetShadow({shade, {0, -3}});
  label->SetOutline({edge, 2});
  label->SetGradient(TextGradient{Color::Hex(0xffffff), Color::Hex(0x000000)});
  const std::span<const Quad> quads = Quads();
  // Two glyphs in three layers: 0 and 1 are shadows, 2 and 3 outlines, 4 and 5 the glyphs
  // themselves.
  ASSERT_EQ(quads.size(), 6u);
  EXPECT_EQ(quads[1][0].color, shade);
  EXPECT_EQ(quads[2][0].color, edge);
  EXPECT_EQ(quads[0][0].at, (quads[2][0].at + Vec2{0, -3}));
  // The outline reaches 2 higher; the tolerance leaves room for snapping to pixels.
  EXPECT_NEAR(quads[2][0].at.y, quads[4][0].at.y + 2, 1);
  EXPECT_GT(quads[4][0].color.g, quads[4][3].color.g + 0.5f);
  // A colour from a tag goes before the gradient.
  EXPECT_EQ(quads[5][3].color, red);
}

TEST_F(LabelTest, GlyphsLieOnThePixelsOfAnyWindow) {
  constexpr float kScale = 0.5625f;
  label->SetText("Lv.12 紙燈");
  Service<Screen>().SetPixelScale(kScale);
  for (const Quad& quad : Quads()) {
    const Vec2 corner = quad[0].at * kScale;
    EXPECT_NEAR(corner.x, std::round(corner.x), 0.001);
    EXPECT_NEAR(corner.y, std::round(corner.y), 0.001);
    // As wide on the screen as in the atlas: one texel for each pixel, so nothing is blurred.
    EXPECT_NEAR((quad[2].at.x - quad[0].at.x) * kScale, (quad[2].uv.x - quad[0].uv.x) * GlyphAtlas::kPageSide,
                0.01);
  }
}

TEST_F(LabelTest, AFullAtlasLetsGoOfPagesThatNobodyShows) {
  label->SetText("燈");
  const std::weak_ptr<Texture> first_page = label->GetMesh().Runs().front().texture;
  Font& font = *Service<Fonts>().Of(Typeface::Serif);
  // Glyphs this large cannot share a page with each other, though the first may still fit on the
  // page of the small one. One more than `kMostPages` therefore makes the atlas start afresh. Each
  // has its own size, or it would be found and not drawn.
  for (int more = 0; more <= GlyphAtlas::kMostPages; ++more) {
    Service<GlyphAtlas>().Get(font, font.GlyphOf(U'回').id, {.size = 700.0f + more});
  }
  // The atlas has let go of the page, but the label's mesh still holds it.
  EXPECT_FALSE(first_page.expired());
  label->SetColor(Color::Hex(0x123456));
  // Asking for the quads builds the mesh anew with a glyph from a newer page, and only this frees
  // the old one.
  EXPECT_EQ(Quads().size(), 1u);
  EXPECT_TRUE(first_page.expired());
}

TEST_F(LabelTest, AFontThatIsNoneIsLoggedAndAnotherStandsIn) {
  Service<BuiltIn>().file = [](std::string_view) { return "OTTO and then nonsense"; };
  label->SetText("燈a");
  Service<Fonts>().Choose(Typeface::Serif, "torn.otf");
  EXPECT_EQ(Quads().size(), 2u);
  EXPECT_THAT(TakeErrors(), testing::HasSubstr("torn.otf"));
}

/// The smallest that is installed.
Bytes SomeFontFile() {
  std::filesystem::directory_entry smallest;
  for (const auto& entry : std::filesystem::recursive_directory_iterator("/usr/share/fonts")) {
    if (entry.path().extension() != ".ttf" || !entry.is_regular_file()) continue;
    // An entry without a path does not exist, so the first font found is always taken.
    if (!smallest.exists() || entry.file_size() < smallest.file_size()) smallest = entry;
  }
  if (!smallest.exists()) return {};
  Bytes bytes(smallest.file_size(), '\0');
  std::ifstream(smallest.path(), std::ios::binary).read(bytes.data(), bytes.size());
  return bytes;
}

TEST_F(LabelTest, AFontThatIsDamagedInsideStillSetsTheText) {
  const Bytes whole = SomeFontFile();
  ASSERT_TRUE(Font::FromBytes(whole));
  // Seeded the same way in every run, so a failure can be repeated.
  std::minstd_rand random;
  Service<BuiltIn>().file = [&](std::string_view) {
    // About one file in four is also cut off at a random length.
    Bytes damaged = whole.substr(0, random() % 4 ? whole.size() : random() % whole.size());
    // One hit for every fifty bytes, 200 in a file of 10,000. Below fifty bytes there is none, so
    // the remainder is never taken by 0.
    for (std::size_t hits = damaged.size() / 50; hits > 0; --hits)
      damaged[random() % damaged.size()] = random();
    return damaged;
  };
  label->SetText("Paper <b>lantern</b> 0123 e\u0301");
  label->SetOutline({.width = 2});
  label->SetWrap(true);
  for (int round = 0; round < 30; ++round) {
    Service<Fonts>().Choose(Typeface::Serif, std::to_string(round) + ".ttf");
    // At most an outline and a glyph for each character; damaged fonts may well draw fewer.
    EXPECT_LE(Quads().size(), 2u * label->CharacterCount());
    EXPECT_TRUE(std::isfinite(label->PreferredWidth()));
  }
  // Taken but not compared, since which errors appear depends on the damage.
  TakeErrors();
}

TEST_F(LabelTest, ShapesOnlyTheBeginningOfAnEndlessText) {
  std::string endless;
  while (endless.size() < 1'000'000) endless += "燈";
  label->SetText(endless);
  // 64,000 bytes hold 21,333 characters of three bytes.
  EXPECT_LT(label->CharacterCount(), 30'000);
  // Shows that the cut did not split a character.
  EXPECT_TRUE(label->Text().ends_with("燈"));
  label->SetReadsTags(false);
  // With the tags off the limit is 2,000 bytes, which leaves 666 characters.
  EXPECT_LT(label->CharacterCount(), 1000);
}

}  // namespace
}  // namespace velumen
