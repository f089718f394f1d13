/*
 * Checks how the language is picked at start-up, what follows when it changes, and how texts take
 * in the player's names. The first tests run on the engine alone with sample built-in files and
 * call the manager directly. The last two log in to a whole game, since the offer of new content
 * needs scenes, dialogs and requests. A listener in the first fixture notes a text at each change,
 * which shows both that the change was announced and which table was in place by then.
 */
#include <gtest/gtest.h>

#include <sstream>

#include "engine/assets/BuiltIn.h"
#include "engine/device/Device.h"
#include "engine/draw/Image.h"
#include "engine/storage/Preferences.h"
#include "engine/testing/EngineFixture.h"
#include "engine/testing/Player.h"
#include "engine/text/Fonts.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/core/start/Environment.h"
#include "game/core/words/PlayerWords.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/LocalizeManager.h"
#include "game/resources/language/LocalizedPicture.h"
#include "game/testing/GameFixture.h"
#include "sample/SampleBuiltIn.h"

namespace velumen {
namespace {

using enum Language;

class LocalizeManagerTest : public EngineFixture {
 protected:
  LocalizeManagerTest() {
    sample::FillBuiltIn();
    Service<Device>().language = "zh_TW";
    // The text is looked up inside the event, so an event fired before the new table is loaded
    // would leave a text of the old language here.
    manager.OnLanguageChanged.Add(this, [this] { changes.push_back(Localized("CLOSE_BUTTON")); });
  }

  LocalizeManager& manager = *LocalizeManager::Instance();
  std::vector<std::string> changes;
};

TEST_F(LocalizeManagerTest, TheFirstStartGoesByTheDeviceAndLaterOnesByWhatWasSaved) {
  for (const auto& [device, language] : {std::pair{"zh_TW", TraditionalChinese},
                                         {"zh-Hant-HK", TraditionalChinese},
                                         {"zh_CN", SimplifiedChinese},
                                         {"en_US", SimplifiedChinese}}) {
    // A start also saves what it found, so without this the first device's language would decide
    // the later rounds too.
    LocalizeManager::ClearLanguageSetting();
    Service<Device>().language = device;
    manager.Initialize();
    EXPECT_EQ(manager.LocalizeLanguage(), language) << device;
  }
  // Nothing is cleared this time: the last round saved Simplified Chinese for en_US, and that must
  // win over a device that now says zh_TW.
  Service<Device>().language = "zh_TW";
  manager.Initialize();
  EXPECT_EQ(manager.ApiLanguageCode(), "chs");

  // A saved number that stands for no language must not stay in force; with the device at zh_TW
  // the result is Traditional Chinese again.
  Service<Preferences>().SetInt("LocalizeLanguageCode", 7);
  manager.Initialize();
  EXPECT_EQ(manager.ApiLanguageCode(), "cht");
}

TEST_F(LocalizeManagerTest, WithoutItsTableEveryKeyGivesTheDefault) {
  // The file function of a fresh BuiltIn takes the place of the sample's, so the table is not
  // found.
  Service<BuiltIn>().file = BuiltIn().file;
  manager.Initialize();
  EXPECT_THAT(TakeErrors(), testing::HasSubstr("LocalizeStringsTW"));
  EXPECT_EQ(manager.Localize("CLOSE_BUTTON", "x"), "x");
  // Without a default the missing text is empty, and filling in the 3 leaves it empty. The error
  // names the key.
  EXPECT_EQ(Localized("DATA_MANAGER_DAY_NUM", 3), "");
  EXPECT_THAT(TakeErrors(), testing::HasSubstr("there is no text DATA_MANAGER_DAY_NUM"));
}

TEST_F(LocalizeManagerTest, AChoiceInTheWindowChangesWhatIsOnTheScreen) {
  manager.Initialize();
  const Ref<Label> by_key = scene->AddChild("key")->Add<Label>(),
                   by_text = scene->AddChild("text")->Add<Label>();
  by_key->SetKey("CLOSE_BUTTON");
  // A label that is switched off must follow the change as well, or it would show the old language
  // when it comes back.
  by_key->Node().SetActive(false);
  by_text->SetKey("CLOSE_BUTTON");
  // Setting a text after a key lets go of the key, so this label is expected to keep its words
  // through the change.
  by_text->SetText("關閉");
  const Font* font = Service<Fonts>().Of(Typeface::Serif);
  const auto choose = [&](std::string_view language, std::string_view button) {
    manager.OpenSelectWindow();
    Play(0.5);
    player::Tap(language);
    Play(0.5);
    player::Tap(button);
    Play(0.5);
    EXPECT_FALSE(player::CanTouch(button));
  };

  // Neither backing out after picking another language nor confirming the present one counts as a
  // change, so the listener must stay silent.
  choose("simplified", "CancelButton");
  choose("traditional", "ConfirmButton");
  EXPECT_THAT(changes, testing::IsEmpty());

  choose("simplified", "ConfirmButton");
  EXPECT_THAT(changes, testing::ElementsAre("关闭"));
  EXPECT_EQ(by_key->Text(), "关闭");
  EXPECT_EQ(by_text->Text(), "關閉");
  // The change puts another font object in place, so a pointer kept from before is out of date.
  EXPECT_NE(Service<Fonts>().Of(Typeface::Serif), font);
  EXPECT_EQ(Service<BuiltIn>().language, "chs");
  EXPECT_EQ(LocalizeManager::GetLanguageSetting().language, SimplifiedChinese);
}

TEST_F(LocalizeManagerTest, APictureWithWordsFollowsTheLanguage) {
  Service<BuiltIn>().picture = [](std::string_view) {
    // The width tells which language the picture was made for: 1 for "cht", 2 for any other. The
    // pixels take 4 bytes each.
    const int width = Service<BuiltIn>().language == "cht" ? 1 : 2;
    return Picture{.width = width, .height = 1, .pixels = Bytes(width * 4, '\0')};
  };
  manager.Initialize();
  const Ref<Image> logo = scene->AddChild("logo")->Add<Image>();
  logo->SetSprite("logo");
  logo->Node().Add<LocalizedPicture>();
  EXPECT_EQ(logo->PreferredWidth(), 1);
  manager.ChangeLanguage(SimplifiedChinese);
  EXPECT_EQ(logo->PreferredWidth(), 2);
}

TEST_F(LocalizeManagerTest, TheFontsHoldEveryCharacterOfBothTables) {
  manager.Initialize();
  for (const Language language : {TraditionalChinese, SimplifiedChinese}) {
    manager.ChangeLanguage(language);
    Font& font = *Service<Fonts>().Of(Typeface::Serif);
    // The raw file is read, keys and macros included, which asks for a little more than what is
    // drawn but cannot miss a text that the table would skip.
    std::istringstream table(*Service<BuiltIn>().file(manager.LocalizeFileName()));
    std::u32string lacking;
    for (std::string line; std::getline(table, line);) {
      // What the April games share has emoji; it goes to the clipboard and is never drawn.
      if (!line.starts_with("\"APRIL_") || line.find("_SHARE_") == line.npos) lacking += ToCharacters(line);
    }
    // Glyph 0 is the one a font shows for characters it lacks. What is left over appears in the
    // failure message.
    std::erase_if(lacking, [&](char32_t code) { return font.GlyphOf(code).id != 0; });
    EXPECT_EQ(FromCharacters(lacking), "");
  }
}

TEST_F(LocalizeManagerTest, TextsSpeakOfThePlayer) {
  manager.Initialize();
  PlayerMainInfo& player = DataManager::main_info();
  player.LastName = "燕";
  // A name that looks like a marker must come out as typed. Replacing one marker after the other
  // over the whole line would turn this one into the nickname.
  player.FirstName = "#NN#";
  player.NickName = "小剪";
  constexpr char kLine[] = "#LN##FN#，<SelfNickName>是<gender>妳</gender>？<gender>她</gender>";
  EXPECT_EQ(Util::SelfNameTransForm(kLine), "燕#NN#，小剪是妳？<gender>她</gender>");
  player.gender_id = GenderId::man;
  // For a man the tagged 妳 becomes 你 and loses its tags, while the tagged 她 stays as it is, tags
  // included.
  EXPECT_EQ(Util::SelfNameTransForm(kLine), "燕#NN#，小剪是你？<gender>她</gender>");
}

using LanguageChangeTest = GameFixture;

TEST_F(LanguageChangeTest, APlayerWhoHasContentIsOfferedThatOfTheNewLanguage) {
  UseEmptyScenes();
  LogIn();
  const std::string old_cache = Util::CACHE_PATH();
  LocalizeManager::Instance()->ChangeLanguage(SimplifiedChinese);
  // Each language has its own cache folder, so content loaded for one is not taken for the
  // other's.
  EXPECT_NE(Util::CACHE_PATH(), old_cache);
  ASSERT_TRUE(PlayUntil([&] { return DialogCount() > 0; }));
  EXPECT_EQ(Dialog().titleText, "请确认");
  PressDialog(2);
  EXPECT_EQ(SceneAfterChange(), "Download");
  EXPECT_FALSE(ApiManager::Instance()->IsAPIConnecting());
}

TEST_F(LanguageChangeTest, WhoComesBackToALanguageIsOfferedNothingAndSeesItsPictures) {
  UseEmptyScenes();
  LogIn();
  LocalizeManager::Instance()->ChangeLanguage(SimplifiedChinese);
  ASSERT_TRUE(PlayUntil([&] { return DialogCount() > 0; }));
  // Answering with 1 stays clear of the download that 2 leads to in the test above, and the way
  // back can begin.
  PressDialog(1);
  const Ref<ResourceManager> resources = ResourceManager::Instance();
  // Even a sprite loaded as permanent has to go when the language changes, because its picture may
  // hold words.
  resources->LoadSpritesbyList({"rarity"}, {}, /*permanent=*/true);
  ASSERT_TRUE(PlayUntil([&] { return resources->CheckSpriteIsLoad("rarity"); }));

  LocalizeManager::Instance()->ChangeLanguage(TraditionalChinese);
  // The request starts inside ChangeLanguage, so it is already under way when the call returns.
  EXPECT_TRUE(ApiManager::Instance()->IsAPIConnecting());
  ASSERT_TRUE(PlayUntil([] { return !ApiManager::Instance()->IsAPIConnecting(); }));
  EXPECT_EQ(SceneAfterChange(), "Title");
  EXPECT_EQ(DialogCount(), 0);
  EXPECT_FALSE(resources->CheckSpriteIsLoad("rarity"));
}

}  // namespace
}  // namespace velumen
