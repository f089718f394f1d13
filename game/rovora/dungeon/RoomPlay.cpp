/*
 * Plays the events inside a room by asking the climb for the outcome and then showing it with
 * sounds, voices, banners, flying chests and the party footer. Play picks the routine for a step,
 * and each routine ends when the next step may begin. The climb holds the real state and the
 * display is brought into line afterwards, so values that the change overwrites are read before it
 * and totals are read after it. Init must run before Play or Defeat, because they use the climb it
 * stores.
 */
#include "game/rovora/dungeon/RoomPlay.h"

#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "engine/values/Random.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/data/tables/events/RovoraGlobalTable.h"
#include "game/rovora/dungeon/DungeonSounds.h"
#include "game/rovora/dungeon/RoomCutin.h"
#include "game/rovora/fight/RovoraDisasterController.h"
#include "game/rovora/fight/RovoraLoseWindow.h"
#include "game/rovora/footer/BeastDetailWindow.h"
#include "game/rovora/footer/DungeonPartyChara.h"
#include "game/rovora/footer/DungeonPartyCharaController.h"
#include "game/rovora/map/DungeonMapController.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/rovora/tables/RovoraBeastTable.h"

namespace velumen {
namespace {

const Registered<RoomPlay> registered;

constexpr float kAboveTheWalker = 170;
// In seconds.
constexpr float kChestWait = 0.9f, kChestFlight = 0.4f, kTreasureFinalWait = 1.1f;
// Both waits start when the effect appears, so the trap's sound comes at 0.45 s and the banner is
// asked for at 0.7 s, a quarter of a second later.
constexpr float kTrapSeWait = 0.45f, kTrapCutinWait = 0.7f, kArrowDuration = 1;

}  // namespace

void RoomPlay::Init(Climb& played) {
  // Only the address is kept, so the climb must outlive this component's use of it and must not be
  // moved.
  climb = &played;
  beast = DataManager::rovoraEventDataTable().GetBeastId(climb->Setting().event);
  disasterController->Init(played, partyCharaController, DataManager::rovoraBeastTable().GetBeastName(beast));
  ShowChestCounts();
}

std::string RoomPlay::MemberName(int member) const {
  return DataManager::chara_info_table().GetCharaInfo(climb->Setting().members[member].chara_id).chara_name;
}

// Returns at once: the voice comes 0.3 s later, over the banner that the caller goes on to show.
void RoomPlay::SoonAfter(std::function<void()> voice) { After(0.3f, {this, std::move(voice)}).InRealTime(); }

Task RoomPlay::Play(ClimbStep step) {
  switch (step.deed) {
    using enum ClimbDeed;
    case Fight:
      co_await PlayBattle();
      break;
    case FightOn:
      // The battle has already begun, so this reopens its window without the BeginBattle call that
      // PlayBattle makes.
      co_await disasterController->OpenWaitClose(/*isContinue=*/true);
      break;
    case Pay:
      co_await Defeat();
      break;
    case TakeSpoils:
      co_await ShowTreasure(climb->TakeSpoils());
      break;
    case BeastFindsChest:
      co_await PlayBeastChest();
      break;
    case BeastRecovery:
      co_await PlayBeastRecovery();
      break;
    case HealParty:
      co_await PlayHealSpring();
      break;
    case PlayRevivalCircle:
      co_await PlayCircle();
      break;
    case MeetBeast:
      co_await PlayContact();
      break;
    case OpenChest:
      co_await PlayChest();
      break;
    case TakeBlessing:
      co_await PlayBlessing();
      break;
    case UpgradeSkill:
      co_await PlaySkill(climb->Map().GetRoom(step.place)->info.quest_type);
      break;
    default:
      break;  // the way from room to room is the scene's
  }
}

Task RoomPlay::Defeat(Callback<> beforeClose) {
  co_await loseWindow->OpenWaitClose(climb, {disasterController, &RovoraDisasterController::HideDefeat},
                                     beforeClose);
  // The climb is told to go on only after the window has ended, with the retry count as it stands
  // then. The footer follows last.
  climb->Continue(DataManager::rovora_info().dungeon_data.retry_count);
  partyCharaController->ShowFullResurrection();
}

Task RoomPlay::PlayBattle() {
  PlayVoice(DungeonVoiceType::BattleStart_RowToHigh,
            Service<Random>().Pick(climb->Setting().members).chara_id);
  climb->BeginBattle();
  co_await disasterController->OpenWaitClose(/*isContinue=*/false);
}

Task RoomPlay::PlayBeastChest() {
  const std::optional<bool> rare = climb->BeastFindsChest();
  // No value means that the beast found nothing, and the step passes without a banner. This
  // differs from false, which is a normal chest.
  if (!rare) co_return;
  co_await cutin->CutinBeast(CutinData::BeastChest(beast), beast);
  // The parentheses matter: they make one chest with the value of `rare`, whereas braces would
  // list two elements.
  co_await ShowTreasure(std::vector<bool>(1, *rare));
}

Task RoomPlay::PlayBeastRecovery() {
  const std::optional<int> healed = climb->BeastRecovery();
  if (!healed) co_return;
  co_await cutin->CutinBeast(CutinData::BeastHeal(beast, MemberName(*healed)), beast);
  // The climb applied the healing before the banner, so its current HP is already the value the
  // footer has to reach.
  partyCharaController->Member(*healed)->HealTo(climb->Hp(*healed));
}

Task RoomPlay::PlayHealSpring() {
  const int percent = DataManager::rovora_global_table().GetHealValue();
  PlaySe(DungeonSeType::Mass_HealCutin);
  SoonAfter([this] { partyCharaController->PlayHealVoice(); });
  co_await cutin->PlayCutin(CutinData::Heal(percent));
  // The party is healed after the banner and before the footer is refreshed.
  climb->HealParty(percent);
  partyCharaController->ShowPartyHeal();
}

Task RoomPlay::PlayCircle() {
  PlaySe(DungeonSeType::Mass_CharaResurrection);
  // The climb decides between the two outcomes. With a member revived, that one speaks and the
  // footer raises that one; without, the empty name selects the text for healing the whole party.
  if (const std::optional<int> revived = climb->PlayRevivalCircle()) {
    SoonAfter([speaker = climb->Setting().members[*revived].chara_id] {
      PlayVoice(DungeonVoiceType::Resurrection, speaker);
    });
    co_await cutin->PlayCutin(CutinData::Revival(MemberName(*revived)));
    partyCharaController->Member(*revived)->Resurrection(climb->Hp(*revived), /*isImmidiate=*/false);
  } else {
    SoonAfter([this] { partyCharaController->PlayHealVoice(); });
    co_await cutin->PlayCutin(CutinData::Revival(""));
    partyCharaController->ShowPartyHeal();
  }
}

Task RoomPlay::PlayContact() {
  PlaySe(DungeonSeType::FureaiCutin);
  const Climb::Contact contact = climb->MeetBeast();
  co_await cutin->PlayCutin(CutinData::Contact(contact));
  partyCharaController->SympathyExpUp(contact.sympathy_exp);
  // Waits only until the chest takes off, not for the longer pause of ShowTreasure. A meeting
  // without chests ends here at once.
  co_await AnimateTreasure(contact.chests);
}

Task RoomPlay::PlayChest() {
  // A bool is a chest and tells whether it is rare; the other alternative is a trap with its
  // victim, damage and model.
  const std::variant<bool, Climb::Trap> found = climb->OpenChest();
  if (const bool* rare = std::get_if<bool>(&found)) {
    co_await ShowTreasure(std::vector<bool>(1, *rare));
    co_return;
  }
  const Climb::Trap trap = std::get<Climb::Trap>(found);
  PlayVoice(DungeonVoiceType::TresureTrap, climb->Setting().members[trap.victim].chara_id);
  const Ref<Object> effect = mapController->MakeAtMapChara(trapEffect, kAboveTheWalker);
  After(kTrapSeWait, {this, [] { PlaySe(DungeonSeType::Mass_TresureTrap); }}).InRealTime();
  co_await Seconds(kTrapCutinWait);
  co_await cutin->PlayTrap(
      CutinData::Trap(MemberName(trap.victim), trap.damage), trap.model_no,
      {this, [this, trap] { partyCharaController->Member(trap.victim)->Damage(trap.damage); }});
  effect->Destroy();
}

Task RoomPlay::PlayBlessing() {
  PlayVoice(DungeonVoiceType::TresureOrSkillGet, mapController->MapCharaId());
  // Copied before TakeBlessing can replace it, since the banner compares the old level with the
  // new one.
  const BlessingChoice::Card held{climb->GetBeastBlessingType(), climb->GetBeastBlessingLevel()};
  // The offered level is one above the number of clears: after 4 clears it is 5.
  const BlessingChoice::Card offered{climb->OfferBlessing(), climb->Setting().total_clear_count + 1};
  const bool holds_one = IsBlessing(held.type);
  // The player is asked only when the two types differ. With no blessing yet, or with the same
  // type again, it is taken directly. When asked and refusing, the climb stays as it was.
  if (holds_one && held.type != offered.type) {
    co_await blessingChoice->Ask(held, offered, DataManager::rovoraBeastTable().GetBeastName(beast));
    if (blessingChoice->TookTheNewOne()) climb->TakeBlessing(offered.type);
    partyCharaController->ShowBlessing();
    co_return;
  }
  PlaySe(holds_one ? DungeonSeType::BlessingLvUp : DungeonSeType::BlessingCutin);
  climb->TakeBlessing(offered.type);
  partyCharaController->ShowBlessing();
  co_await cutin->PlayCutin(CutinData::Blessing(
      offered.type, holds_one ? std::optional(held.level) : std::nullopt, offered.level, beast));
}

Task RoomPlay::PlaySkill(RoomType kind) {
  // Must be read before UpgradeSkill, which would make a first skill look like a repeated one.
  const bool is_first = climb->GetSkillValue(SkillOf(kind)) < 1;
  PlaySe(is_first ? DungeonSeType::SkillGetFirst : DungeonSeType::SkillGet);
  climb->UpgradeSkill(SkillOf(kind));
  partyCharaController->ShowSkillUpgrade(SkillOf(kind), is_first);
  if (is_first) {
    co_await cutin->PlayCutin(CutinData::Skill(kind, climb->Data().playDungeonId));
  } else {
    mapController->MakeAtMapChara(charaArrow, 40)->Destroy(kArrowDuration);
    // A repeated skill gets no banner. The arrow stays for 1 s, but play goes on after half of
    // that.
    co_await Seconds(0.5);
  }
}

Task RoomPlay::ShowTreasure(std::vector<bool> chests) {
  // The flight runs alongside the wait. The chest hangs for 0.9 s and flies for 0.4 s, landing at
  // 1.3 s, while this returns at 1.1 s.
  Start(AnimateTreasure(chests));
  co_await Seconds(kTreasureFinalWait);
}

Task RoomPlay::AnimateTreasure(std::vector<bool> chests) {
  if (chests.empty()) co_return;
  // One rare chest makes the whole group fly as rare: normal, rare, normal shows a single rare
  // chest heading for the rare counter.
  const bool rare = std::ranges::count(chests, true) > 0;
  const Ref<Object> chest = mapController->MakeAtMapChara(rare ? rareChest : normalChest, kAboveTheWalker);
  // The chest leaves the map for the layer of flights but keeps its place on screen, so its start
  // and the target computed below share one coordinate frame.
  chest->SetParent(flights, Object::Keep::OnScreen);
  PlaySe(rare ? DungeonSeType::TresureGold : DungeonSeType::TresureNormal);
  PlayVoice(DungeonVoiceType::TresureOrSkillGet, mapController->MapCharaId());
  co_await Seconds(kChestWait);

  ScaleTo(chest, {0, 0}, kChestFlight).With(Ease::InQuad);
  MoveLocalTo(chest, flights->place.FromWorld((rare ? tresureboxR : tresureboxN)->place.World()),
              kChestFlight);
  chest->Destroy(kChestFlight);
  // The counters change when the chest takes off, and show the climb's totals, which include
  // chests that were not drawn one by one.
  ShowChestCounts();
}

void RoomPlay::ShowChestCounts() {
  tresureboxNCountText->SetText(Format("×{0}", climb->Data().NormalItemCount));
  tresureboxRCountText->SetText(Format("×{0}", climb->Data().RareItemCount));
}

}  // namespace velumen
