// Skins: folders and archives below "skin\" whose pictures stand in for the usual ones of the windows.
#pragma once

#include <string>
#include <vector>

class CSkinMgr {
public:
    void Scan();  // reads the list of skins, in the order of their names

    const std::vector<std::string>& GetSkins() const { return m_skins; }
    int GetCurSkin() const { return m_current; }  // -1: none is selected
    std::string GetCurSkinName() const;           // empty for none
    void SetSkinByName(const std::string& name);  // what the options ask for at the start
    // Windows draw anew from the new skin's pictures. An index outside the list selects none.
    void SetSkin(int index);

    // The folder that the selected skin's pictures lie in, ending in "\"; the default skin's for none.
    std::string GetCurSkinPath() const;
    // Unpacks a selected ".zip" skin into "_tmpskin_\" once. False when it can't be read.
    bool ExtractSkinArchive();

private:
    std::vector<std::string> m_skins;
    int m_current = -1;
    std::string m_extracted;  // the archive that "_tmpskin_\" holds
};

extern CSkinMgr g_skinMgr;
