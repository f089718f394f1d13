#include "sample/server/Accounts.h"

#include <algorithm>
#include <cstdio>

#include "engine/base/Log.h"
#include "engine/storage/Crypto.h"
#include "engine/storage/Encodings.h"
#include "engine/storage/Files.h"
#include "sample/server/Calendar.h"

namespace velumen::sample {
namespace {

constexpr int kFirstNewUid = 902115348;

bool IsRecord(const Json& record) {
  const auto has_text = [&](const char* key) { return record.Find(key) && record[key].IsText(); };
  return has_text("uid") && has_text("begins_as");
}

Json ReadRecords(const std::string& file) {
  if (const auto text = file.empty() ? std::nullopt : ReadFileNow(file)) {
    const Json read = Json::TryParse(*text).value_or(nullptr);
    if (read.IsArray() && read.Size() > 0 && std::ranges::all_of(read.Items(), IsRecord) &&
        read.Items()[0]["uid"] == Json(Accounts::kSampleUid)) {
      return read;
    }
    log::Warning("The sample server's accounts are damaged, and begin anew: " + file);
    std::rename(file.c_str(), (file + ".damaged").c_str());
  }
  const Json finished = SampleAnswer("transferExec", SampleNow()).value()["individual_tutorials"];
  return Json::Array({Json::Object(
      {{"uid", Accounts::kSampleUid}, {"begins_as", "home"}, {"individual_tutorials", finished}})});
}

}  // namespace

Json& Account::Home() const {
  if (record.Has("home")) return record["home"];
  return record.Set("home", FreshHome());
}

Json Account::FreshHome() const { return SampleAnswer(record.Get<std::string>("begins_as"), now).value(); }

Json& Account::Kept(std::string_view feature) const {
  Json& all = record.Has("kept") ? record["kept"] : record.Set("kept", Json::Object());
  // Each lies in a list of its own, and so stays in place when another feature's is added.
  return (all.Has(feature) ? all[feature] : all.Set(feature, Json::Array({Json::Object()}))).Items().at(0);
}

bool Account::FirstTime(std::string_view key) const {
  Json& done = Kept("once");
  if (done.Has(key)) return false;
  done.Set(key, true);
  return true;
}

void Account::SetSecret(std::string_view name, std::string_view secret) const {
  const std::string salt = ToHex(SecretBytes(16));
  record.Set(name, Json::Object({{"salt", salt}, {"hash", ToHex(HmacSha256(salt, secret))}}));
}

bool Account::HasSecret(std::string_view name, std::string_view secret) const {
  const Json* kept = record.Find(name);
  return kept && !secret.empty() && kept->Get("hash", "") == ToHex(HmacSha256(kept->Get("salt", ""), secret));
}

Accounts::Accounts(std::string file) : file(std::move(file)), records(ReadRecords(this->file)) {
  const Account sample(records[0], SampleNow());
  if (!sample.record.Has("password")) sample.SetSecret("password", kSamplePassword);
}

Json& Accounts::Add() {
  const std::string uid = std::to_string(kFirstNewUid + records.Size() - 1);  // records are never taken out
  return records.Add(
      Json::Object({{"uid", uid}, {"begins_as", "home-new"}, {"individual_tutorials", Json::Array()}}));
}

Json* Accounts::Find(const std::function<bool(Json&)>& fits) {
  const auto found = std::ranges::find_if(records.Items(), fits);
  return found == records.Items().end() ? nullptr : &*found;
}

Json* Accounts::FindByUid(std::string_view uid) {
  return Find([&](const Json& record) { return record.Get("uid", "") == uid; });
}

bool Accounts::Save() const { return file.empty() || WriteFileNow(file, records.Dump()); }

}  // namespace velumen::sample
