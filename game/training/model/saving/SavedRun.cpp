/*
 * Writes a run's record to two files and takes a run up from them. `TakeUpRun` collects the
 * records that pass the checks and resumes from the first that works; if there are none, it begins
 * the run anew and saves it at once. Without the resume file the spare one is not looked at. A run
 * that cannot be encoded or resumed sends the player to the title.
 */
#include "game/training/model/saving/SavedRun.h"

#include "engine/Engine.h"
#include "engine/storage/Files.h"
#include "game/core/requests/ErrorManager.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/training/model/IkuseiTrace.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/Places.h"
#include "game/training/model/debug/IkuseiDebug.h"
#include "game/training/model/saving/CheckList.h"
#include "game/training/model/saving/IkuseiSaveData.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen::Ikusei {

namespace {

using namespace IkuseiUtil;
using MakePlace = std::function<RunPointer()>;

void LeaveForTitle() { SceneManager::Instance()->LoadScene("Title"); }

/// The check list does not cover the step.
bool NamesAStep(const IkuseiSaveData& record) {
  // `None` is excluded and `ShowPartSelect` is the last step allowed. `Resume` casts this number
  // to the enum without another check.
  return record.save_timing > ToInt(ComebackTimingType::None) &&
         record.save_timing <= ToInt(ComebackTimingType::ShowPartSelect);
}

/// Those that can be trusted, the resume file's first. The spare one alone is what a deletion has left.
std::vector<IkuseiSaveData> ReadGoodRecords() {
  std::vector<IkuseiSaveData> records;
  if (!HasComeBackFile()) return records;
  for (const std::string& path : {comebackDataPath(), safetyDataPath()}) {
    std::optional<IkuseiSaveData> record = IkuseiSaveData::Decode(Service<Files>().Read(path).value_or(""));
    if (record && NamesAStep(*record) && IsSafe(*record)) {
      records.push_back(std::move(*record));
    } else {
      log::Warning(path + " is damaged, or of another run");
    }
  }
  return records;
}

RunPointer Resume(const std::vector<IkuseiSaveData>& records, Dice& dice, const MakePlace& make_place) {
  for (const IkuseiSaveData& record : records) {
    try {
      // `make_place` is called for each attempt, because the place is handed over and a failed
      // attempt takes it along.
      return ResumeRun(IkuseiDataInitialValue::OfOpenRun(), dice, record.State(),
                       ComebackTimingType{record.save_timing}, &record, make_place ? make_place() : nullptr);
    } catch (const std::exception& error) { log::Error(error.what()); }
  }
  DisplayLogIfDebugOrEditor("育成保存データ形式が変更されました\n保存データを削除します", kToastSeconds);
  DeleteSaveFile();
  return nullptr;
}

RunPointer BeginAnew(Dice& dice, const MakePlace& make_place) {
  DeleteSaveFile();
  // Thrown outside the `try` below, so it passes through `TakeUpRun` to the caller, while a failed
  // start gives null and leads to the title.
  if (DataManager::user_training_data().part_num > 1)
    throw std::runtime_error("the run is past its first part, and this device has no good file of it");
  try {
    return StartRun(IkuseiDataInitialValue::OfOpenRun(), dice, make_place ? make_place() : nullptr);
  } catch (const std::exception& error) {
    log::Error(error.what());
    return nullptr;
  }
}

}  // namespace

// ---- Saving ----

IkuseiSaveData IkuseiDataManager::MakeSaveData(ComebackTimingType timing) const {
  IkuseiSaveData record;
  record.save_timing = ToInt(timing);
  record.SetState(storage);
  // After `SetState`, whose values from `storage` these two replace.
  record.stamina = Stamina();
  record.condition = ToInt(Condition());
  SavedFields fields = SavedFields::Into(record);
  const_cast<IkuseiDataManager&>(*this).CarryPlaceFields(fields);  // in this direction it only reads
  // Last, because the numbers are counted from the record as filled so far. `value()` throws if an
  // inner table is missing.
  Store(CountValue(record).value(), record.data_ckeck_list);
  return record;
}

void IkuseiDataManager::SaveData(ComebackTimingType timing) {
  resumePoint = timing;
  if (save_sink) return save_sink(timing);
  WriteSaveFiles(timing);
}

void IkuseiDataManager::WriteSaveFiles(ComebackTimingType timing) {
  Bytes bytes;
  try {
    bytes = MakeSaveData(timing).Encode();
  } catch (...) {
    // Nothing has been handed to the files yet, so this attempt leaves the earlier save alone.
    LeaveForTitle();
    throw;
  }
  Files& files = Service<Files>();
  // The spare file gets a copy and the bytes move into the second call, so the two cannot simply
  // change places. Only the resume file's write reports a failure.
  files.WriteLatest(safetyDataPath(), bytes);
  files.WriteLatest(comebackDataPath(), std::move(bytes), {this, [](bool written) {
                                                             if (!written) LeaveForTitle();
                                                           }});
}

// ---- Taking a run up ----

RunPointer TakeUpRun(Dice& dice, const MakePlace& make_place) {
  const std::vector<IkuseiSaveData> records = ReadGoodRecords();
  RunPointer run = records.empty() ? BeginAnew(dice, make_place) : Resume(records, dice, make_place);
  if (!run) {
    LeaveForTitle();
    return nullptr;
  }
  if (!run->IsComeback()) run->SaveData(ComebackTimingType::OnStartScenario);
  IkuseiDebug::Steer(*run);
  return run;
}

void ShowUnreadableRunWindow(Callback<> confirmed) {
  ErrorManager::Instance()->InstanceWindow({.func1 = std::move(confirmed),
                                            .Button1Text = "OK",
                                            .Button1Color = WinButtonColor::pink,
                                            .wintext = Localized("IKUSEI_SCENE_READ_DATA_FAIL_TEXT"),
                                            .titleText = Localized("IKUSEI_SCENE_READ_DATA_FAIL_TITLE")});
}

bool IkuseiUtil::HasComeBackFile() { return Service<Files>().Exists(comebackDataPath()); }

// Decodes and checks the files on each call, so it costs more than `HasComeBackFile` and can log
// warnings.
bool IkuseiUtil::CheckComeBackFile() { return !ReadGoodRecords().empty(); }

void IkuseiUtil::DeleteSaveFile() {
  // The resume file goes first. Should the app stop between the two lines, the spare file left
  // behind does not count as a run.
  Service<Files>().Remove(comebackDataPath());
  Service<Files>().Remove(safetyDataPath());
}

}  // namespace velumen::Ikusei
