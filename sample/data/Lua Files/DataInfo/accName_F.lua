function ReqAccName(accessory) return AccessoryNames[accessory] end
