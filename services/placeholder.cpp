namespace town {
}
