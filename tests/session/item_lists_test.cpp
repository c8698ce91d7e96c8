/*
 * Sets up a renewed session and registers a window layer that remembers only the latest refresh,
 * with a helper that builds items.
 */
#include <gtest/gtest.h>

#include "session/item_bag.h"
#include "session/neighbours.h"
#include "session/session.h"
#include "session/session_tables.h"
#include "tests/support/fresh_session.h"

namespace {

ItemInfo Item(int index, int count, int id = 501, int type = 0) {
    ItemInfo item;
    item.m_itemIndex = index;
    item.m_count = count;
    item.m_type = type;
    item.SetItemId(id);
    return item;
}

class Windows : public SessionWindows {
public:
    void Refresh(SessionWindow window) override { last = window; }
    SessionWindow last{};
};

class ItemLists : public testing::Test {
protected:
    ItemLists() {
        RenewSession();
        SetSessionWindows(&m_windows);
    }
    // Withdraws the pointer to m_windows before that member is destroyed.
    ~ItemLists() override { SetSessionWindows(nullptr); }
    Windows m_windows;
};

}  // namespace

