// Skins: folders and ".zip" archives below "skin\" whose pictures stand in for the usual ones while the game
// runs.
#pragma once

#include <string>
#include <vector>

class CSkinMgr {
public:
    void Scan();  // reads the list of skins and selects the one that the options name

    const std::vector<std::string>& GetSkins() const { return m_skins; }  // in the order of their names
    int GetCurSkin() const { return m_current; }                          // -1: the built-in one
    std::string GetCurSkinName() const;
    void SetSkin(int index);  // pictures are loaded anew; an index outside the list selects the built-in skin

    // The folder of the selected skin's pictures, as the resource manager takes it, ending in "\".
    std::string GetCurSkinPath() const;
    // Unpacks a selected archive into "_tmpskin_" once. False when it can't be read.
    bool ExtractSkinArchive();
    void ReportFault(const std::string& file, const std::string& fault);  // the selected one's first

private:
    std::vector<std::string> m_skins;
    int m_current = -1;
    std::string m_extracted;  // the archive that was unpacked last, or tried
    bool m_isExtracted = false;
    bool m_isFaultTold = false;  // of the selected one
};

extern CSkinMgr g_skinMgr;

// What `GetUIResPath` is to put before the names of pictures; empty for the built-in skin.
std::string GetSkinFolder();
void ReportBrokenSkinImage(const std::string& picture);  // one that can't be used
