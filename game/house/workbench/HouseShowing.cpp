/*
 * Registers named pictures of the house, each a name with a function that brings the sample game
 * into the wanted state. Some open the map and press their way in as a player would, with Pressing
 * joining the entry and the buttons; others make a window directly on the stage. Item counts that
 * a window is to show as lacking are set before its Init.
 */
#include "engine/templates/Showing.h"
#include "engine/templates/Template.h"
#include "engine/testing/Player.h"
#include "game/core/words/SharedIds.h"
#include "game/data/player/MyItem.h"
#include "game/house/understanding/DropletConfirmWindow.h"
#include "game/house/understanding/RikaidoWindow.h"
#include "game/house/voicelist/PhonographRefineWindow.h"
#include "game/house/voicelist/VoiceBuyWindows.h"
#include "game/house/voices/BackSelectWindow.h"
#include "game/house/workbench/SampleHouse.h"
#include "game/resources/content/ResourceManager.h"

namespace velumen {
namespace {

using SampleHouse::OpenMap;
using SampleHouse::Press;

void VisitIsetin(Object& stage) {
  OpenMap(stage, 5);
  Press("place4");
}

void OpenVoices(Object& stage) {
  OpenMap(stage, 4);
  Press("place1");
}

/// Opens that, and presses these one after the other.
std::function<void(Object&)> Pressing(void (*open)(Object&), std::vector<std::string> buttons) {
  // Held by copy, since the function runs after this call has returned. The order of the buttons
  // matters: dressTab1 comes after dressButton, which opens what it belongs to, and Press lets 0.8
  // seconds pass after each tap for that.
  return [=](Object& stage) {
    open(stage);
    for (const std::string& button : buttons) Press(button);
  };
}

const Showing map("HouseMap", [](Object& stage) { OpenMap(stage, 2); });

const Showing enlarged("HouseMapEnlarged", [](Object& stage) {
  OpenMap(stage, 3);
  // Held and not tapped; a tap on a place enters its room, as in the next showing.
  player::Hold("place0", 1.2);
});

const Showing room("HouseRoom", [](Object& stage) {
  OpenMap(stage, 4);
  Press("place0");
});

const Showing twins("HouseRoomTwins", [](Object& stage) {
  OpenMap(stage, 5);
  Press("place0");
});

const Showing zoomed("HouseRoomZoom", [](Object& stage) {
  // Pressing only builds a function; the second pair of brackets runs it, so that the room is open
  // before the drag.
  Pressing(VisitIsetin, {"zoomButton"})(stage);
  player::Drag("knob", {-300, 0});
});

const Showing faces("HouseRoomFaces", Pressing(VisitIsetin, {"faceButton"}));
const Showing dress("HouseRoomDress", Pressing(VisitIsetin, {"dressButton"}));
const Showing costumes("HouseRoomCostumes", Pressing(VisitIsetin, {"dressButton", "dressTab1"}));
const Showing droplet("DropletConfirmWindow", Pressing(VisitIsetin, {"dropletTabButton", "dropletButton"}));
const Showing tea("HouseRoomTea", Pressing(VisitIsetin, {"dropletTabButton", "dropletButton", "okButton"}));

const Showing no_droplet("DropletLack", [](Object& stage) {
  DataManager::my_item().SetItemCount(Util::droplet_item, 0);
  Instantiate<DropletConfirmWindow>(&stage)->Init(CharaId::beni, {});
});

const Showing refill("RikaidoWindow", [](Object& stage) { Instantiate<RikaidoWindow>(&stage)->Ask({}); });

const Showing refills("RikaidoWindow2", [](Object& stage) {
  VisitIsetin(stage);
  // Found and not made: OpenMap puts the house beside the stage, hence the search from the parent.
  stage.Parent()->FindBelow<RikaidoWindow2>()->Ask({});
});

const Showing voices("HouseVoices", OpenVoices);
const Showing list("PhonographSelectVoiceWin", Pressing(OpenVoices, {"voiceButton"}));
const Showing cards("PhonographCharaSelectWin", Pressing(OpenVoices, {"charaButton"}));
const Showing backgrounds("BackSelectWindow", Pressing(OpenVoices, {"backgroundButton"}));

const Showing profile_backgrounds("BackSelectWindowOfProfile", [](Object& stage) {
  // The window is made in the callback, once the icons have been loaded.
  ResourceManager::Instance()->LoadSpritesbyList(
      {"home_bg_icon"},
      {&stage, [&stage] { Instantiate<BackSelectWindow>(&stage)->MenuInit(BackgroundId{1}, {}, {}); }});
});

const Showing filter("PhonographRefineWindow", [](Object& stage) {
  DataManager::phonographShibori().LoadView();
  Instantiate<PhonographRefineWindow>(&stage)->Init({}, true);
});

const Showing buy("VoiceBuyWindow",
                  [](Object& stage) { Instantiate<VoiceBuyWindow>(&stage)->Init(PhonographId{13}, {}); });

const Showing too_few("VoiceBuyLack", [](Object& stage) {
  DataManager::my_item().SetItemCount(Util::phonograph_ticket, 1);
  Instantiate<VoiceBuyWindow>(&stage)->Init(PhonographId{16}, {});
});

const Showing pack("PackVoiceBuyWindow", [](Object& stage) {
  Instantiate<PackVoiceBuyWindow>(&stage)->Init(PhonographId{12}, false, {});
});

}  // namespace
}  // namespace velumen
