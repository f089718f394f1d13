#include "sample/texts/SampleTexts.h"

#include <filesystem>
#include <fstream>
#include <opencc/SimpleConverter.hpp>
#include <set>

#include "engine/base/Root.h"
#include "engine/values/Strings.h"
#include "sample/Cache.h"

namespace velumen {
namespace {

Bytes JoinTextFiles() {
  std::set<std::filesystem::path> paths;
  for (const auto& entry : std::filesystem::directory_iterator(FromRoot("sample/texts"))) {
    if (entry.path().extension() == ".txt") paths.insert(entry.path());
  }
  Bytes table = "\"Key\",\"Value\"\n";
  for (const auto& path : paths) {
    std::ifstream file(path);
    for (std::string line; std::getline(file, line);) {
      if (!line.empty()) table.append(line).push_back('\n');
    }
  }
  return table;
}

const Bytes& TraditionalTable() {
  static const Bytes table = JoinTextFiles();
  return table;
}

const Bytes& SimplifiedTable() {
  static const Bytes table =  // converting all texts would hold up every start
      sample::Cache().Get("simplified texts 4 " + TraditionalTable(),
                          [] { return ToSimplified(TraditionalTable()); });
  return table;
}

}  // namespace

std::optional<Bytes> SampleTextFile(std::string_view name) {
  if (name == "LocalizeStringsTW") return TraditionalTable();
  if (name == "LocalizeStringsCN") return SimplifiedTable();
  return std::nullopt;
}

std::string ToSimplified(std::string_view traditional) {
  // The converter changes the characters only. Its list of phrases is a computer's: it makes wallpaper of a
  // tablecloth. So the words that the mainland says otherwise stand here, as the converter leaves them.
  // After a change, count up the numbers in the cache keys of texts, tables and sheets.
  static const opencc::SimpleConverter converter("tw2s.json");
  constexpr std::pair<const char*, const char*> kMainland[] = {
      {"妳", "你"},         {"牠", "它"},         {"暱", "昵"},         {"擡", "抬"},
      {"咖哩", "咖喱"},     {"机率", "概率"},     {"登入", "登录"},     {"登出", "退出登录"},
      {"乳酪", "奶酪"},     {"义大利", "意大利"}, {"设定", "设置"},     {"选单", "菜单"},
      {"讯号", "信号"},     {"讯息", "消息"},     {"连线", "连接"},     {"装置", "设备"},
      {"储存", "保存"},     {"快取", "缓存"},     {"预设", "默认"},     {"资料夹", "文件夹"},
      {"程式", "程序"},     {"联络", "联系"},     {"档案", "文件"},     {"影片", "视频"},
      {"磁碟", "磁盘"},     {"连结", "链接"},     {"搜寻", "搜索"},     {"点选", "点击"},
      {"伺服器", "服务器"}, {"杂凑", "哈希"},     {"网路", "网络"},     {"萤幕", "屏幕"},
      {"视窗", "窗口"},     {"帐", "账"},         {"位址", "地址"},     {"砲", "炮"},
      {"瞇", "眯"},         {"摀", "捂"},         {"菫", "堇"},         {"夹著", "夹着"},
      {"隐私权", "隐私"},   {"高丽菜", "卷心菜"}, {"红萝卜", "胡萝卜"}, {"巡夜大账", "巡夜大帐"}};
  std::string text = converter.Convert(std::string(traditional));
  for (const auto& [from, to] : kMainland) text = ReplaceAll(text, from, to);
  return text;
}

}  // namespace velumen
