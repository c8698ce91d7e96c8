// Skins: folders and ".zip" archives in "skin\". In the game, their images replace the usual ones of the
// interface.
#pragma once

#include <string>
#include <vector>

class CSkinMgr {
public:
    void Scan();  // Reads the list of skins, and selects the one that is set in the options.

    const std::vector<std::string>& GetSkins() const { return m_skins; }  // Sorted by name.
    int GetCurSkin() const { return m_current; }                          // Returns -1 for the built-in skin.
    std::string GetCurSkinName() const;
    void SetSkin(int index);  // Also reloads all images. An index outside the list selects the built-in skin.

    // Returns the folder with the images of the selected skin, relative to the folder of textures. It ends in
    // "\".
    std::string GetCurSkinPath() const;
    // If the selected skin is an archive, unpacks it into "_tmpskin_" at the first call. Returns false if the
    // archive can't be read.
    bool ExtractSkinArchive();
    // Tells the player about a broken file, but only about the first one of the selected skin.
    void ReportFault(const std::string& file, const std::string& fault);

private:
    std::vector<std::string> m_skins;
    int m_current = -1;
    std::string m_extracted;  // The last archive that was unpacked, even if this failed.
    bool m_isExtracted = false;
    bool m_isFaultReported = false;  // Whether a fault of the selected skin was already reported.
};

extern CSkinMgr g_skinMgr;

// Returns the folder that `GetUIResPath` has to put before file names. It is empty for the built-in skin.
std::string GetSkinFolder();
void ReportBrokenSkinImage(const std::string& picture);  // Call this if an image of the skin can't be used.
