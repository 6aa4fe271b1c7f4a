#pragma once

#include "game/framework/util/BaseRect.h"

namespace orvane {

// A row of a `ScrollView`, whatever it shows. Its edges are heights in the content, whose top is 0.
class ScrollCellBase : public BaseRect {
public:
    // The item that it shows.
    int DataIndex() const { return dataIndex; }

    float Height() const { return GetNode().Size().y; }
    void SetHeight(float height) { GetNode().SetSize({GetNode().Size().x, height}); }
    float Top() const { return GetNode().Position().y + GetNode().LocalRect().max.y; }
    void SetTop(float y) { GetNode().SetPosition({GetNode().Position().x, y - GetNode().LocalRect().max.y}); }
    float Bottom() const { return Top() - Height(); }
    void SetBottom(float y) { SetTop(y + Height()); }

    // For whoever makes the cell to call; the view does not.
    virtual void Initialize(Node& parent) = 0;

private:
    friend class ScrollViewBase;

    int dataIndex = 0;
};

template <class T> class ScrollCell : public ScrollCellBase {
public:
    virtual void UpdateContent(const T& item) = 0;
};

} // namespace orvane
