// The two screens on which a partner speaks.

#include <numeric>

#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/draw/Screen.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/core/requests/DebugErrorUtil.h"
#include "game/core/words/PlayerWords.h"
#include "game/core/words/Texts.h"
#include "game/data/ServerClock.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/data/tables/characters/CharacterVoiceTable.h"
#include "game/data/tables/characters/HeroineBirthdayDateTable.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/loginbonus/Stagecraft.h"
#include "game/loginbonus/screens/BonusScreen.h"
#include "game/loginbonus/windows/ItemGetWindow.h"
#include "game/resources/characters/Live2DControllerQx.h"
#include "game/resources/characters/Live2DManager.h"
#include "game/resources/characters/Live2DMotion.h"
#include "game/resources/characters/Live2dPositionController.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {

// Shared stage for the two screens below. A subclass fills `model` and `voice` while it plays;
// ShowLine puts up the words, and FallSilent ends the performance but leaves the model standing.
class PartnerBonusScreen : public BonusScreen {
 public:
  void Build() override { motion = Node().Add<Live2DMotion>(); }
  // A line may still be playing when the screen goes, so the sound is ended with it.
  void OnDestroy() override { voice.Stop(); }

 protected:
  // An empty text hides the whole balloon. Otherwise the line passes through SelfNameTransForm
  // first, so callers hand over the text as the tables hold it.
  void ShowLine(CharaId chara, const std::string& text) {
    speech->SetActive(!text.empty());
    speaker->SetText(DataManager::chara_info_table().GetCharaInfo(chara).chara_name);
    line->SetText(Util::SelfNameTransForm(text));
  }

  // `model` is null when the card has no Live2D or none could be generated; then only the sound
  // and the motion stop. Otherwise the model changes to its idle motion, so that it doesn't freeze
  // in the last pose.
  void FallSilent() {
    voice.Stop();
    motion->Stop();
    if (model) Live2DMotion::PlayIdleMotion(model);
  }

  Link<Object> stand{this, "stand"};
  Link<Object> speech{this, "speech"};
  Link<Label> speaker{this, "speaker"};
  Link<Label> line{this, "line"};
  Ref<Live2DControllerQx> model;
  Ref<Live2DMotion> motion;
  Sound voice;
};

/// The partner at home wishes the player a happy birthday.
class BirthdayLoginBonus : public PartnerBonusScreen {
 public:
  // The partner's performance runs beside this task and isn't awaited, so the player can close the
  // screen in the middle of the line. Without a home card, or with one that has no Live2D name,
  // just the prize is shown.
  Task Play(Turn turn) override {
    const RewardInfo& reward = turn.granted.birthday_login_reward_info;
    prizePlate->SetActive(reward.count > 0);
    prize->SetText(NameWithPlainStones(reward) + " ×" + Util::Get3DigitSring(reward.count));
    const auto held = DataManager::my_card().GetCardInfo(DataManager::user_training_data().home_card_id);
    if (held) {  // before anything is seen: the load window would lie over it
      const std::string& model_name = DataManager::character_card_table().GetInfo(held->card_id).live2d_name;
      if (!model_name.empty()) co_await FilesLoaded({{model_name, ResourceManager::FileType::Object}});
    }
    // Exactly one of the two looks is active; the boundary moment itself already shows the new
    // one.
    const bool new_year = DataManager::GetAcutalServerTime() >= DateTime(2021, 1, 1);
    newLook->SetActive(new_year);
    oldLook->SetActive(!new_year);
    AudioManager::Instance()->PlaySe(CommonSE::item_get);
    FadeIn();
    // Must come before Start: SpawnLive2D reaches ShowLine ahead of its first wait, and hiding the
    // balloon afterwards could undo what ShowLine turned on.
    speech->SetActive(false);
    if (held) Start(SpawnLive2D(held->card_id));
    // Taps are not waited for during the first 1.1 seconds, so the screen can't be closed the
    // moment it appears.
    co_await Seconds(1.1);
    co_await TapToClose();
    voice.Stop();
  }

 private:
  // Shows the line, brings in the model and lets it speak, then returns it to idling. The text
  // goes up before the model is made, so it is readable even if GenerateLive2D yields nothing.
  Task SpawnLive2D(CardId card_id) {
    const CharacterCardTable::Info card = DataManager::character_card_table().GetInfo(card_id);
    if (card.live2d_name.empty()) co_return;
    const HeroineBirthdayDateTable& dates = DataManager::heroine_birthday_date_table();
    const VoiceType type = dates.GetCurrentVoiceType();
    // A card without the adult flag is always voiced; one with it is voiced only if the birthday
    // table's flag for this voice type is set.
    const bool is_voiced = dates.GetAdultFlag(type) || !card.adult_flag;
    const CharacterVoiceTable::Info serifu =
        DataManager::character_voice_table().GetInfo(card.chara_id, type, card.adult_flag);
    // Character 5, type 30, number 2 gives "voice_5_30_2", or "voice_5_30_2_adult" for an adult
    // card. The same name selects both the motion and the voice.
    const std::string voice_name = Format("voice_{0}_{1}_{2}{3}", ToInt(serifu.id), ToInt(serifu.type),
                                          serifu.num, card.adult_flag ? "_adult" : "");
    ShowLine(card.chara_id, serifu.text);

    const int chara = ToInt(card.chara_id);
    // Characters 5 and 6 stand 40 lower, 7 and 20 stand 30 lower, the others at 0; character 20 is
    // thus placed at {-120, -30}.
    const float y = chara == 5 || chara == 6 ? -40 : chara == 7 || chara == 20 ? -30 : 0;
    model = Live2DManager::Instance()->GenerateLive2D(card.live2d_name, stand, {-120, y}, Live2DScene::home);
    if (!model) co_return;
    model->SetScale(0.95f, 0);
    co_await Seconds(0.3);
    model->Fade(1, 0.2f);
    motion->PlayMotion(voice_name, model, card_id);
    if (is_voiced) {
      voice = model->PlayVoice(voice_name);
      co_await Until([this] { return voice.IsOver(); });
    } else {
      // Without a voice, ReadText gives the durations to wait for: runs of 1.2 and 0.8 make 2
      // seconds. The start value must be 0.0f, because an int 0 would make std::accumulate cut off
      // the fractions at each step.
      const std::vector<float> runs = model->ReadText(serifu.text);
      co_await RealSeconds(std::accumulate(runs.begin(), runs.end(), 0.0f));
    }
    // Whichever branch ran, the balloon and the pose are held for another 5.5 seconds before the
    // model falls back to idling.
    co_await RealSeconds(5.5);
    FallSilent();
  }

  Link<Object> prizePlate{this, "prizePlate"};
  Link<Label> prize{this, "prize"};
  Link<Object> oldLook{this, "oldLook"};
  Link<Object> newLook{this, "newLook"};
};

/// A bonus that the answer describes by itself: for each entry a partner, a line, music and rewards.
class VoiceLoginBonus : public PartnerBonusScreen {
 public:
  // Presents the entries strictly one after another, since they share the stage, the model and the
  // voice. A malformed entry is reported and passed over, and the rest still play.
  Task Play(Turn turn) override {
    co_await Seconds(1);
    const Json entries = turn.granted.GetLoginBonusAssetsInfo(LoginBonusType::Voice).Data;
    if (!entries.IsArray())
      co_return Report(DebugErrorUtil::ErrorNumber::LoginBonusAssets, "Not found info. type : Voice");
    for (const Json& entry : entries.Items()) {
      // Six is the number of values in Field; a new field needs both changed, or every entry will
      // be rejected.
      if (entry.IsArray() && entry.Size() == 6) {
        co_await Present(entry);
      } else {
        Report(DebugErrorUtil::ErrorNumber::APIError,
               Format("VoiceLoginBonus.Init() : Jsonの個数が違います。\n{0}", entry.Size()));
      }
    }
  }

  // Present changes the music for each entry, so the home music has to be brought back here.
  Task Close() override {
    AudioManager::Instance()->PlayHomeBgm();
    co_return;
  }

 private:
  // The order is the position in an entry's array, so it must follow the data.
  enum Field { kLoginBonusId, kLoginDay, kRewardGroupId, kCardId, kVoiceName, kBgmId };
  static constexpr float live2dScale = 1.33f, fadeTime = 0.2f;

  static void Report(DebugErrorUtil::ErrorNumber number, const std::string& what) {
    DebugErrorUtil::OpenErrorWindow(number, what);
  }

  /// "voice_CHARACTER_TYPE_NUMBER". Its text is empty, and that is reported, if the tables lack it.
  static std::string LineOf(const std::string& voice_name, const CharacterCardTable::Info& card) {
    // "voice_3_12_4" gives character 3, type 12 and number 4. A missing or non-numeric part counts
    // as 0, and parts after the fourth are ignored: the adult flag comes from the card.
    const std::vector<std::string_view> parts = Split(voice_name, '_');
    const auto part = [&](std::size_t at) {
      return at < parts.size() ? TryParseInt(parts[at]).value_or(0) : 0;
    };
    // A mismatch is just logged; the lookup below goes by the character in the voice name, not by
    // the card's.
    if (part(1) != ToInt(card.chara_id))
      log::Warning(Format("キャラIDが一致しません。{0} != {1}", ToInt(card.chara_id), part(1)));
    const std::string text = DataManager::character_voice_table()
                                 .GetInfo(CharaId(part(1)), VoiceType(part(2)), part(3), card.adult_flag)
                                 .text;
    if (text.empty()) {
      Report(DebugErrorUtil::ErrorNumber::APIError,
             Format("Not found characterVoiceText data \n charaId : {0}, voiceType : {1}, voiceNo : {2}",
                    part(1), part(2), part(3)));
    }
    return text;
  }

  /// Tall characters stand lower, so that all faces are at one height.
  static Vec2 PlaceOf(const CharacterCardTable::Info& card) {
    using namespace Live2dPositionController;
    constexpr float kBaseY = 520;
    const CharaId chara = card.chara_id;
    const bool adult = card.adult_flag;
    const auto& profile = DataManager::chara_info_table().GetCharaInfo(chara);
    // The ordinary height is stored as text, and 170 stands in when it can't be read as a number.
    const float height = adult ? profile.height2 : TryParseInt(profile.heigth).value_or(170);
    const Vec2 usual{GetKyaraXPos(chara, adult, "Home"), GetKyaraYPos(chara, adult, "Home")};
    const Vec2 enlarged{GetKyaraXPos_Resize(chara, adult), GetKyaraYPos_Resize(chara, adult)};
    // The scale of 1.33 goes (1.33 - 1) / 2.2 = 0.15 of the way from the usual place to the
    // enlarged one. A height of 170 then adds 520 - 510 = 10 to y, or 80 on a screen that isn't
    // tall.
    return usual + (enlarged - usual) * ((live2dScale - 1) / 2.2f) +
           Vec2{0, kBaseY - 3 * height + (Service<Screen>().IsTall() ? 0 : 70)};
  }

  // One entry from loading to unloading: partner and line, then the reward window, then a fade out
  // that leaves the stage free for the next entry.
  Task Present(Json entry) {
    // A field that isn't a number reads as 0.
    const auto number = [&](std::size_t field) { return TryParseInt(entry[field].ToText()).value_or(0); };
    const CardId card_id{number(kCardId)};
    const CharacterCardTable::Info card = DataManager::character_card_table().GetInfo(card_id);
    const std::string voice_name = entry[std::size_t{kVoiceName}].ToText();
    const std::string text = LineOf(voice_name, card);
    // An entry without text is left out whole, with no music and no reward window.
    if (text.empty()) co_return;

    const std::string background = BonusBackgroundName(number(kLoginBonusId));
    std::vector<ResourceManager::Entry> files{{background, ResourceManager::FileType::Sprite}};
    if (!card.live2d_name.empty()) files.push_back({card.live2d_name, ResourceManager::FileType::Object});
    co_await FilesLoaded(files);
    AudioManager::Instance()->PlayBgm(BgmId{number(kBgmId)});
    ShowPicture(backgroundImage, background);
    ShowPictureFromSheet(logoImage, "voice_loginbonus",
                         Format("voice_loginbonus_{0}", number(kLoginBonusId)));
    ShowLine(card.chara_id, text);
    model = Live2DManager::Instance()->GenerateLive2D(card.live2d_name, stand, PlaceOf(card),
                                                      Live2DScene::ikusei);
    if (model) {
      model->SetScale(live2dScale, 0);
      model->Fade(1, fadeTime);
      // Reset before PlayVoice, whose callback sets it: the flag would otherwise still be true
      // from the previous entry.
      has_spoken = false;
      voice = model->PlayVoice(voice_name, {this, [this](const Sound&) { has_spoken = true; }});
      motion->PlayMotion(voice_name, model, card_id);
    }
    // Not awaited, so a tap already counts during the fade in.
    FadeTo(Group(), 1, fadeTime);
    // With a model the scene also moves on by itself a second after the voice ends; without one
    // only a tap does it.
    if (model) {
      co_await FirstOf(TapToClose(), WaitVoice());
    } else {
      co_await TapToClose();
    }
    closeButton->Node().SetActive(false);
    FallSilent();

    co_await ItemGetWindow::Shown(
        Node(), {DataManager::reward_group_table().GetInfo(RewardGroupId{number(kRewardGroupId)}).info,
                 Localized("HOME_VOICE_LOGIN_BONUS_ITEM_GET_TITLE"),
                 Localized("HOME_VOICE_LOGIN_BONUS_ITEM_GET_TEXT")});
    co_await TapToClose();
    // Awaited, unlike the fade in: the model and the pictures must be out of sight before they are
    // destroyed and unloaded.
    co_await FadeTo(Group(), 0, fadeTime);
    closeButton->Node().SetActive(false);
    if (model) model->Node().Destroy();
    ResourceManager::Instance()->UnloadResource(std::vector{background, card.live2d_name});
  }

  /// For ever, if there is no such voice.
  Task WaitVoice() {
    // The flag is asked first, so that the state of `voice` before the callback has run can't end
    // the wait.
    co_await Until([this] { return has_spoken && voice.IsOver(); });
    co_await Seconds(1);
  }

  Link<Image> backgroundImage{this, "backgroundImage"};
  Link<Image> logoImage{this, "logoImage"};
  bool has_spoken = false;
};

namespace {
const Registered<BirthdayLoginBonus, VoiceLoginBonus> registered;
}

}  // namespace velumen
