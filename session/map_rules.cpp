/*
 * Looks up one rule number for the current map type, with 0 for anything outside the table.
 */
#include "session/session.h"
#include "session/session_tables.h"

int CSession::GetMapRule(int rule) const {
    if (m_mapType < 0 || m_mapType >= kMapTypes || rule < 0 || rule >= kMapRules) return 0;
    return m_tables.m_mapRuleTable[static_cast<std::size_t>(m_mapType)][static_cast<std::size_t>(rule)];
}
