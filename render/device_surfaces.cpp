/*
 * Makes 2D surfaces, which start out transparent and belong to the caller.
 */
#include "render/dc.h"
#include "render/device.h"

std::unique_ptr<CDCBitmap> C3dDevice::CreateDCBitmap(int width, int height) {
    return std::make_unique<CDCBitmap>(width, height);
}
