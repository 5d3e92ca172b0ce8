namespace town {}
