#pragma once

// The long lists whose cells keep marks of their own; any other is a `CellList`. Derive a cell from
// `LoopContentBase<Row>` and a list from `ContentLoopVertical<Row>`, and put the list on a scroll view:
//
//     <ScrollList name="list" with="WareLoop" cell="WareCell" prefabHeight="112" verticalSpace="step"/>
//
//     list->Init(wares, {{this, &ShopWindow::Buy}});

#include <algorithm>
#include <vector>

#include "game/ui/lists/ContentLoopBase.h"
#include "game/ui/lists/LoopContentBase.h"

namespace velumen {

template <class T>
class ContentLoop : public ContentLoopBase {
 public:
  using Cell = LoopContentBase<T>;

  /// Makes the cells and shows the rows. Each cell gets the callbacks when it gets its first row.
  void Init(std::vector<T> rows, typename Cell::Funcs funcs = {}) {
    if (!StartRecycler()) return;
    funcList = std::move(funcs);
    RefreshInfoList(std::move(rows));
  }

  /// Other rows, shown from the top.
  void RefreshInfoList(std::vector<T> rows) {
    if (contentPrefabs.empty()) return;
    infoList = std::move(rows);
    ShowRows(infoList.size());
  }

  /// All cells in the order they were made; those without a row are switched off.
  const std::vector<Ref<Cell>>& GetContentsList() const { return contentPrefabs; }

 protected:
  using ContentLoopBase::ContentLoopBase;

  const std::vector<T>& InfoList() const { return infoList; }

  /// Draws a row into a cell, which has it as its `Info` already.
  virtual void ContentSetInfo(Cell& /*cell*/, const T& /*row*/) {}
  void BaseContentSetInfo(Cell& cell, const T& row) {
    cell.SetInfo(row);
    ContentSetInfo(cell, cell.Info());
  }

 private:
  bool Adopt(const Object& object) final {
    const Ref<Cell> cell = object.Find<Cell>();
    if (cell) contentPrefabs.push_back(cell);
    return bool(cell);
  }
  void Wire(int cell) final { contentPrefabs[cell]->Init(funcList); }
  void Bind(int cell, int row) final { BaseContentSetInfo(*contentPrefabs[cell], infoList[row]); }

  std::vector<Ref<Cell>> contentPrefabs;
  std::vector<T> infoList;
  typename Cell::Funcs funcList;
};

template <class T>
class ContentLoopVertical : public ContentLoop<T> {
 public:
  ContentLoopVertical() : ContentLoop<T>(false) {}

  /// Brings the line of the first equal row to the top. If there is none, it goes to the bottom.
  void UpdateVerticalScrollbar(const T& info) {
    const std::vector<T>& rows = this->InfoList();
    this->JumpTo(static_cast<std::size_t>(std::find(rows.begin(), rows.end(), info) - rows.begin()));
  }

 protected:
  /// At every move. An override calls this first, then redraws marks of its own.
  virtual void OnValueChangeVertical(Vec2 /*position*/) { this->Recycle(); }

 private:
  void Scrolled(Vec2 position) final { OnValueChangeVertical(position); }
};

/// Its scroll view says `scrolls="horizontal"`.
template <class T>
class ContentLoopHorizontal : public ContentLoop<T> {
 public:
  ContentLoopHorizontal() : ContentLoop<T>(true) {}

 protected:
  virtual void OnValueChangeHorizontal(Vec2 /*position*/) { this->Recycle(); }

 private:
  void Scrolled(Vec2 position) final { OnValueChangeHorizontal(position); }
};

}  // namespace velumen
