/*
 * Fills the first packet for a zone server from the ids and the login key in `g_session`, plus the
 * clock.
 */
#include "shell/login_packets.h"

#include "platform/clock.h"
#include "session/session.h"
#include "shell/packet_writer.h"

void SendEnterZone() {
    PacketWriter(kAskEnterZone)
        .U32(g_session.m_accountId)
        .U32(g_session.m_charId)
        .U32(g_session.m_loginKey)
        .U32(timeGetTime())
        .U8(g_session.GetPlayerSex())
        .Send();
}
